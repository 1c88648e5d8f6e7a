/*
 * Turns a sound file into an AudioClip of interleaved stereo floats, choosing the decoder by the
 * file's extension. Both paths give the clip a sample rate, a length in frames and a callback that
 * fills an array. Ogg files are decoded when that callback runs, WAV files at once, so their
 * callback only copies.
 */
using NVorbis;
using SDL;
using static SDL.SDL3;

namespace Studio.Engine;

/// <summary>Reads WAV and Ogg Vorbis files.</summary>
internal static class SoundReader
{
    public static AudioClip Open(string name, string file) =>
        file.EndsWith(".ogg", StringComparison.OrdinalIgnoreCase) ? OpenVorbis(name, file) : OpenWave(name, file);

    private static AudioClip OpenVorbis(string name, string file)
    {
        using var reader = new VorbisReader(file);
        // The reader closes on return, so the callback has to open the file again.
        return new AudioClip(name, reader.SampleRate, checked((int)reader.TotalSamples), samples => ReadVorbis(file, samples));
    }

    private static void ReadVorbis(string file, float[] samples)
    {
        using var reader = new VorbisReader(file);
        int channels = reader.Channels;
        float[] buffer = new float[4096 * channels];
        int written = 0;
        for (int read; written < samples.Length && (read = reader.ReadSamples(buffer, 0, buffer.Length)) > 0;)
        {
            for (int i = 0; i < read && written < samples.Length; i += channels)
            {
                // Mono is doubled, and channels after the second are dropped. The length of
                // samples must be even, because it is checked once per pair.
                samples[written++] = buffer[i];
                samples[written++] = buffer[channels > 1 ? i + 1 : i];
            }
        }
    }

    private static unsafe AudioClip OpenWave(string name, string file)
    {
        SDL_AudioSpec from;
        byte* raw = null;
        byte* converted = null;
        uint rawLength;
        int length;
        try
        {
            if (!SDL_LoadWAV(file, &from, &raw, &rawLength))
            {
                throw new InvalidDataException(SDL_GetError());
            }

            var to = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = from.freq };
            if (!SDL_ConvertAudioSamples(&from, raw, (int)rawLength, &to, &converted, &length))
            {
                throw new InvalidDataException(SDL_GetError());
            }

            // The native buffer is freed below, so the clip needs its own copy. 8000 bytes give
            // 2000 floats, hence 1000 frames.
            float[] all = new ReadOnlySpan<float>(converted, length / sizeof(float)).ToArray();
            return new AudioClip(name, from.freq, all.Length / 2, samples => all.CopyTo(samples, 0));
        }
        finally
        {
            SDL_free(raw);
            SDL_free(converted);
        }
    }
}
