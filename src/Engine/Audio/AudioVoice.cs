namespace Studio.Engine;

/// <summary>One playing instance of a clip.</summary>
public sealed class AudioVoice
{
    private readonly bool _loops;
    private double _position;
    private double _delay;
    private float _level = 1;
    private float _fadeTo = 1;
    private double _fadePerSecond;
    private float _gain;

    internal AudioVoice(string sound, AudioClip clip, AudioGroup group, float volume, float pitch, double delay, bool loops, double fadeIn)
    {
        Sound = sound;
        Clip = clip;
        Group = group;
        Volume = volume;
        Pitch = pitch;
        _delay = delay;
        _loops = loops;
        if (fadeIn > 0)
        {
            _level = 0;
            _fadePerSecond = 1 / fadeIn;
        }

        _gain = TargetGain;
    }

    /// <summary>The name that was requested. The clip can be one of its variations.</summary>
    public string Sound { get; }

    public AudioClip Clip { get; }

    public AudioGroup Group { get; }

    public float Volume { get; set; }

    /// <summary>1 plays the clip unchanged, 2 an octave higher and twice as fast.</summary>
    public float Pitch { get; set; }

    public bool IsPlaying { get; internal set; } = true;

    /// <summary>True if a sound that doesn't loop is audible: it has started and isn't fading out.</summary>
    internal bool IsHeard => IsPlaying && !_loops && _delay <= 0 && _fadeTo > 0;

    // Equal-power fades: while two songs cross-fade, the music neither dips nor swells.
    private float TargetGain => Volume * Group.Gain * MathF.Sin(_level * MathF.PI / 2);

    /// <summary>Stops the sound with a short fade, so that it doesn't click.</summary>
    public void Stop(double fade = 0.01)
    {
        _fadeTo = 0;
        _fadePerSecond = 1 / Math.Max(fade, 1e-6);
        if (_delay > 0)
        {
            IsPlaying = false;
        }
    }

    /// <summary>
    /// Advances by some samples and adds them to the output. An empty output advances without sound. Use at most 256 samples at a time, because
    /// volumes change linearly within a call.
    /// </summary>
    internal void Run(int frames, Span<float> output, int sampleRate, ReadOnlySpan<float> samples)
    {
        int skipped = (int)Math.Min(frames, Math.Round(_delay * sampleRate));
        _delay = skipped < frames ? 0 : _delay - (double)skipped / sampleRate;
        frames -= skipped;
        if (frames == 0)
        {
            return;
        }

        float change = (float)(_fadePerSecond * frames / sampleRate);
        _level = _level < _fadeTo ? Math.Min(_fadeTo, _level + change) : Math.Max(_fadeTo, _level - change);
        float from = _gain;
        _gain = TargetGain;
        double step = Clip.SampleRate * (double)Pitch / sampleRate;
        if (!output.IsEmpty)
        {
            Add(output[(skipped * 2)..], samples, step, from, (_gain - from) / frames);
        }

        _position += step * frames;
        if (_loops && Clip.FrameCount > 0)
        {
            _position %= Clip.FrameCount;
        }

        IsPlaying &= _position < Clip.FrameCount && (_level > 0 || _fadeTo > 0);
    }

    private void Add(Span<float> output, ReadOnlySpan<float> samples, double step, float gain, float gainStep)
    {
        int length = Clip.FrameCount;
        double position = _position;
        for (int i = 0; i < output.Length; i += 2)
        {
            if (position >= length)
            {
                if (!_loops || length == 0)
                {
                    return;
                }

                position %= length;
            }

            int index = (int)position;
            float part = (float)(position - index);
            gain += gainStep;
            if (part == 0)
            {
                output[i] += samples[index * 2] * gain;
                output[i + 1] += samples[index * 2 + 1] * gain;
            }
            else
            {
                int before = Neighbour(index - 1), after = Neighbour(index + 1), last = Neighbour(index + 2);
                output[i] += Between(At(samples, before), samples[index * 2], At(samples, after), At(samples, last), part) * gain;
                output[i + 1] += Between(At(samples, before, 1), samples[index * 2 + 1], At(samples, after, 1), At(samples, last, 1), part) * gain;
            }

            position += step;
        }
    }

    /// <summary>Returns the index of a neighbouring sample. Loops wrap around; beyond the ends of other clips there is silence (-1).</summary>
    private int Neighbour(int index)
    {
        int length = Clip.FrameCount;
        return index >= 0 && index < length ? index : _loops ? (index + length) % length : -1;
    }

    private static float At(ReadOnlySpan<float> samples, int index, int side = 0) => index < 0 ? 0 : samples[index * 2 + side];

    /// <summary>Cubic interpolation between the middle two of four samples.</summary>
    private static float Between(float a, float b, float c, float d, float part)
    {
        float slope = (c - a) / 2;
        float bend = a - 2.5f * b + 2 * c - d / 2;
        float twist = (d - a) / 2 + 1.5f * (b - c);
        return ((twist * part + bend) * part + slope) * part + b;
    }
}
