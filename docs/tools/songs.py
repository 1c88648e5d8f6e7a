#!/usr/bin/env python3
"""Generates the game's music and jingles from notes, played with a free soundfont: songs.py [FOLDER]

Needs the Debian packages fluidsynth, sox, vorbis-tools and musescore-general-soundfont-small. The files are committed; the build
needs none of this."""
import os
import struct
import subprocess
import sys
import tempfile

FOLDER = os.path.abspath(sys.argv[1] if len(sys.argv) > 1 else "assets/sounds")
FONT = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3"
MARIMBA, GLOCKENSPIEL, VIBRAPHONE, BRASS, TIMPANI, BASS, UKULELE, PIZZICATO, HARP, PAD = 12, 9, 11, 61, 47, 32, 24, 45, 46, 89
DRUMS = 9


def variable_length(n):
    parts = [n & 127]
    while n > 127:
        n >>= 7
        parts.insert(0, (n & 127) | 128)
    return bytes(parts)


def midi(bpm, programs, notes):
    """notes: (beat, channel, key, length in beats, loudness 1..127)"""
    events = [(0, bytes([0xC0 | channel, program])) for channel, program in programs.items()]
    for beat, channel, key, length, loudness in notes:
        events.append((int(beat * 480) + 1, bytes([0x90 | channel, key, min(127, int(loudness))])))
        events.append((int((beat + length) * 480), bytes([0x80 | channel, key, 0])))
    events.sort(key=lambda e: (e[0], e[1][0] & 0xF0))
    data = b"\x00\xff\x51\x03" + struct.pack(">I", int(60e6 / bpm))[1:]
    now = 0
    for at, message in events:
        data += variable_length(at - now) + message
        now = at
    data += variable_length(960) + b"\xff\x2f\x00"
    return b"MThd" + struct.pack(">IHHH", 6, 0, 1, 480) + b"MTrk" + struct.pack(">I", len(data)) + data


def make(name, bpm, programs, notes, seconds=None, loop_beats=None, level=-1.5):
    """Renders a jingle of some seconds, or a loop. A loop is played twice, and only the second pass is kept, so that its end fades into its start."""
    with tempfile.TemporaryDirectory() as folder:
        song, raw, wav = (os.path.join(folder, f) for f in ("song.mid", "raw.wav", "song.wav"))
        if loop_beats:
            notes = notes + [(beat + loop_beats, *rest) for beat, *rest in notes]
        with open(song, "wb") as file:
            file.write(midi(bpm, programs, notes))
        subprocess.run(["fluidsynth", "-niq", "-g", "0.8", "-r", "44100", "-F", raw, FONT, song], check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
        if loop_beats:
            length = str(loop_beats * 60 / bpm)
            subprocess.run(["sox", raw, wav, "trim", length, length, "norm", str(level)], check=True)
        else:
            subprocess.run(["sox", raw, wav, "silence", "1", "0.001", "0.05%", "trim", "0", str(seconds), "fade", "t", "0", str(seconds), "0.25", "norm", str(level)], check=True)
        subprocess.run(["oggenc", "-Q", "-q", "4", wav, "-o", os.path.join(FOLDER, name + ".ogg")], check=True)


def main_theme():
    """The lobby: twenty sunny bars with a tune, a calmer answer, and four bars that lead back to the start."""
    chords = [(48, (60, 64, 67)), (45, (60, 64, 69)), (41, (60, 65, 69)), (43, (59, 62, 67)), (48, (60, 64, 67)), (40, (59, 64, 67)), (41, (57, 60, 65)), (43, (59, 62, 67)),
              (45, (60, 64, 69)), (40, (59, 64, 67)), (41, (60, 65, 69)), (48, (60, 64, 67)), (38, (57, 62, 65)), (45, (60, 64, 69)), (41, (57, 60, 65)), (43, (59, 62, 67)),
              (41, (60, 65, 69)), (40, (59, 64, 67)), (38, (57, 62, 65)), (43, (59, 62, 67))]
    melody = [(0, 76), (.5, 79), (1.5, 76), (2.5, 72), (3, 74), (4, 76), (5, 72), (6.5, 69), (8, 72), (8.5, 76), (9.5, 77), (10.5, 76), (11, 72), (12, 74), (13, 71), (14.5, 74),
              (16, 79), (16.5, 84), (17.5, 83), (18.5, 79), (20, 76), (21, 79), (22.5, 76), (24, 77), (24.5, 76), (25.5, 72), (26.5, 69), (28, 71), (29, 74), (30, 79)]
    answer = [(32, 81), (33, 76), (33.5, 72), (34.5, 76), (36, 79), (37.5, 76), (38.5, 71), (40, 77), (41, 72), (41.5, 69), (42.5, 72), (44, 76), (45.5, 72), (47, 74),
              (48, 77), (48.5, 81), (49.5, 77), (50.5, 74), (52, 76), (53.5, 72), (54.5, 69), (56, 72), (57, 77), (58, 81), (60, 79), (61, 74), (62.5, 71)]
    melody += [(64, 81), (64.5, 84), (65.5, 81), (66.5, 77), (68, 79), (69.5, 76), (70.5, 79), (72, 77), (73, 74), (74, 77), (75, 81), (76, 79), (77.5, 83), (78.5, 79), (79.5, 74)]
    notes = []
    for bar, (bass, chord) in enumerate(chords):
        s = bar * 4
        notes += [(s, 0, bass, 1.3, 82), (s + 1.5, 0, bass, .4, 66), (s + 2, 0, bass + 7, 1, 74), (s + 3, 0, bass, .8, 66)]
        for k in (.5, 1.5, 2.5, 3, 3.5):
            notes += [(s + k + i * .02, 1, key, .4, 52 + 8 * (k in (1.5, 3.5))) for i, key in enumerate(chord)]
        notes += [(s + k * .5, DRUMS, 70, .1, 50 if k % 2 else 34) for k in range(8)]
        notes += [(s, DRUMS, 36, .2, 62), (s + 2, DRUMS, 36, .2, 56), (s + 1, DRUMS, 39, .1, 30), (s + 3, DRUMS, 39, .1, 34), (s + 3.5, DRUMS, 76, .1, 30)]
    notes += [(beat, 2, key, .6, 84) for beat, key in melody] + [(beat, 3, key + 12, .6, 34) for beat, key in melody[::3]]
    notes += [(beat, 4, key, .9, 74) for beat, key in answer]
    make("MainTheme", 104, {0: BASS, 1: UKULELE, 2: MARIMBA, 3: GLOCKENSPIEL, 4: VIBRAPHONE}, notes, loop_beats=80, level=-8)


def game_theme():
    """A match: calmer, for concentration; sixteen bars that keep moving, without a tune that becomes annoying."""
    chords = [(45, (60, 64, 69)), (45, (60, 64, 69)), (41, (60, 65, 69)), (43, (59, 62, 67)), (45, (60, 64, 69)), (45, (59, 64, 67)), (38, (57, 62, 65)), (43, (59, 62, 67)),
              (48, (60, 64, 67)), (48, (60, 64, 67)), (41, (60, 65, 69)), (41, (57, 60, 65)), (38, (57, 62, 65)), (43, (59, 62, 67)), (45, (60, 64, 69)), (43, (59, 62, 67))]
    answers = {3: (79, 76, 74), 7: (74, 76, 79), 11: (81, 79, 76), 13: (74, 71, 67), 15: (71, 74, 79)}
    notes = []
    for bar, (bass, chord) in enumerate(chords):
        s = bar * 4
        notes += [(s, 0, bass, .9, 74), (s + 1.5, 0, bass + 12, .4, 52), (s + 2.5, 0, bass, .5, 64), (s + 3.5, 0, bass + 7, .4, 54)]
        a, b, c = chord
        for i, key in enumerate((a, c, b, c, a + 12, c, b, c)):
            notes.append((s + i * .5, 1, key + 12, .4, 52 + (10 if i in (0, 3, 6) else 0)))
        notes += [(s, 4, key, 3.9, 34) for key in chord]
        notes += [(s + i * .5, DRUMS, 70, .1, 40 if i % 2 else 26) for i in range(8)]
        notes += [(s, DRUMS, 36, .2, 54), (s + 2.5, DRUMS, 36, .2, 44), (s + 1, DRUMS, 37, .1, 30), (s + 3, DRUMS, 37, .1, 36), (s + 3.75, DRUMS, 77, .1, 34)]
        notes += [(s + 1 + i * .75, 2, key, .7, 58) for i, key in enumerate(answers.get(bar, ()))]
    make("GameTheme_01", 98, {0: PIZZICATO, 1: MARIMBA, 2: VIBRAPHONE, 4: PAD}, notes, loop_beats=64, level=-8)


def jingles():
    orchestra = {0: MARIMBA, 1: GLOCKENSPIEL, 2: BRASS, 3: TIMPANI, 4: HARP}
    rise = [(i * .25, 0, key, .5, 105) for i, key in enumerate((72, 76, 79, 84))] + [(i * .25, 1, key + 12, .5, 70) for i, key in enumerate((72, 76, 79, 84))]
    feast = [(1, 2, key, .3, 92) for key in (60, 64, 67, 72)] + [(1.5, 2, key, 1.6, 100) for key in (60, 64, 67, 72, 76)]
    feast += [(1.5, 1, 96, 2, 80), (1.5, 0, 84, 1, 110), (1, 3, 43, .4, 80), (1.5, 3, 48, 1.5, 100), (1.5, DRUMS, 49, 2, 70)]
    feast += [(1.6 + i * .12, 4, key, 1, 70) for i, key in enumerate((72, 76, 79, 84, 88, 91, 96))]
    make("WinMatch", 150, orchestra, rise + feast, seconds=3, level=-4.5)
    make("MatchOverLost", 110, {0: PIZZICATO, 1: VIBRAPHONE}, [(0, 0, 67, .4, 95), (.5, 0, 64, .4, 90), (1, 0, 60, .4, 88), (1.5, 0, 55, .9, 90), (1.5, 1, 60, 1.5, 60), (1.5, 1, 63, 1.5, 60)], seconds=2.2, level=-6)


main_theme()
game_theme()
jingles()
