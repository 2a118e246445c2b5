#!/usr/bin/env bash
# Renders music and effects whose sources changed: ./render.sh OUTDIR
# Needs the Debian packages abcmidi, fluidsynth, sox, libsox-fmt-base and fluidr3mono-gm-soundfont.
set -euo pipefail
export LC_ALL=C
here=$(cd "$(dirname "${BASH_SOURCE[0]}")" && pwd)
# shellcheck source-path=SCRIPTDIR source=kit.sh
. "$here/kit.sh"

music() { # ABC file
  local loop gain said
  loop=$(sed -n 's/^N:loop //p' "$1"); [[ $loop ]] || die "$1 has no 'N:loop SECONDS' line"
  quiet abc2midi "$1" -o "$work/tune.mid"
  if said=$(grep -i -m 1 -E 'warning|error' "$work/log"); then warn "has mistakes: $said"; fi
  quiet fluidsynth -ni -q -g 0.9 -r "$rate" -C 0 -o synth.reverb.room-size=0.75 -o synth.reverb.damp=0.35 \
    -o synth.reverb.width=2 -o synth.reverb.level=0.75 -o synth.dynamic-sample-loading=1 -O float -F "$work/dry.wav" "$font" "$work/tune.mid"
  # Tone: less boom, more air. Then a slow, gentle squeeze so that plucked notes do not poke out.
  quiet sox "$work/dry.wav" "$work/tone.wav" highpass 45 equalizer 100 0.8q -3 equalizer 300 1q -1.5 equalizer 4000 0.6q 4 lowpass -1 9000
  gain=$(stats "$work/tone.wav" | awk '/^RMS lev dB/ { printf "%.2f", -28 - $4 }')
  quiet sox "$work/tone.wav" "$work/even.wav" gain "$gain" compand 0.004,0.15 6:-70,-70,-26,-26,0,-15 0 -70 0.004
  fold "$work/even.wav" "$loop" "$work/loop.wav"
  gain=$(stats "$work/loop.wav" | awk '/^RMS lev dB/ { printf "%.2f", -20 - $4 }')
  quiet sox "$work/loop.wav" -C 4 --comment "" "$out" gain "$gain"
}

# shellcheck source=/dev/null
effect() { # recipe
  local family=${1%/*}/family.sh
  if [[ -e $family ]]; then . "$family"; fi
  . "$1"
}

if [[ ${1-} == --one ]]; then # --one music|effect SOURCE RESULT MADE CHECKSUMS
  out=$5.ogg; work=$(mktemp -d); trap 'rm -rf "$work" "$out"' EXIT
  trap 'exit 1' INT # else a clip that sox was writing counts as whole, though it's cut
  "$2" "$3"
  [[ -s $out ]] || die "nothing written for ${4##*/}"
  mv "$out" "$4" # whole at once: a game may be playing
  printf '%s\n%s' "$6" "$warnings" >"$5"
  exit
fi

[[ $# == 1 ]] || die "usage: ./render.sh OUTDIR"
mkdir -p "$1"/{music,effects,.made}; target=$(cd "$1" && pwd)
exec {lock}>"$target/.lock"; flock "$lock"

# A clip is made of its source, its family's functions and these scripts. Their checksums are kept beside the clips, and
# below them what should sound better.
declare -A sum=()
while read -r checksum file; do sum[$file]=$checksum; done < <(cd "$here" && sha256sum -- *.sh music/*.abc effects/*/*)

stale=() notes=()
declare -A wanted=()
check() { # KIND SOURCE NAME
  local result=$target/${2%%/*}/$3.ogg made=$target/.made/$3 sources known
  wanted[$result]=1; notes+=("$made")
  sources="${sum[$2]} ${sum[${2%/*}/family.sh]-} ${sum[kit.sh]} ${sum[render.sh]}"
  if [[ -s $result && -e $made ]] && read -r known <"$made" && [[ $known == "$sources" ]]; then return; fi
  stale+=("$1" "$here/$2" "$result" "$made" "$sources")
}
# Music first: it takes longest.
for file in "$here"/music/*.abc; do name=${file##*/}; check music "music/$name" "${name%.abc}"; done
for file in "$here"/effects/*/*; do
  [[ $file == */family.sh ]] || check effect "${file#"$here/"}" "${file##*/}"
done
for clip in "$target"/{music,effects}/*.ogg; do [[ ! -e $clip || ${wanted[$clip]-} ]] || rm "$clip"; done
if ((${#stale[@]})); then
  for tool in abc2midi fluidsynth sox soxi awk xargs; do command -v "$tool" >/dev/null || die "$tool is missing"; done
  font=${SOUNDFONT:-$(dpkg -L fluidr3mono-gm-soundfont 2>/dev/null | grep '\.sf3$' | head -n 1 || true)}
  [[ -r $font ]] || die "the soundfont is missing: install fluidr3mono-gm-soundfont or set SOUNDFONT"
  export font
  printf '%s\0' "${stale[@]}" | xargs -0 -n 5 -P "$(nproc)" "$BASH" "$here/render.sh" --one || die "some files failed, see above"
  echo "rendered $((${#stale[@]} / 5)) sounds"
fi
tail -q -n +2 "${notes[@]}" >&2 # what should sound better, each time until it does
