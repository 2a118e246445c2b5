# gem NOTE BELOW: one gem of many, a few hundredths of a second apart: tiny. Its takes make a chord of them.
gem() {
  notes celesta 46 "$1" lowpass 2500
  notes kalimba 40 "$2"
  glitter 0 -6
  finish touch 0.3 18
}
