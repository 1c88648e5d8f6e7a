/// <summary>A mono sound that is built up from struck, blown and shaken sounds, each at a time in seconds.</summary>
sealed class Synth(double seconds, int seed = 7)
{
    public const int Rate = 44100;

    private readonly Random _random = new(seed);

    public float[] Samples { get; private set; } = new float[(int)(seconds * Rate)];

    /// <summary>The frequency of a piano key, by its MIDI number; 60 is middle C.</summary>
    public static double Tone(int key) => 440 * Math.Pow(2, (key - 69) / 12.0);

    /// <summary>A random number between two others.</summary>
    public double Between(double low, double high) => low + (high - low) * _random.NextDouble();

    /// <summary>A struck object: sine partials with their frequency, level and decay time.</summary>
    public Synth Hit(double at, double volume, params (double Frequency, double Level, double Decay)[] partials)
    {
        int start = (int)(at * Rate);
        foreach (var (frequency, level, decay) in partials)
        {
            double phase = _random.NextDouble() * 0.3;
            for (int i = 0; start + i < Samples.Length && i < decay * 9 * Rate; i++)
            {
                double x = i / (double)Rate;
                Samples[start + i] += (float)(volume * level * Math.Min(1, x / 0.001) * Math.Exp(-x / decay) * Math.Sin(phase + Math.Tau * frequency * x));
            }
        }

        return this;
    }

    public Synth Bell(double at, int key, double volume, double decay = 0.35)
    {
        double f = Tone(key);
        return Hit(at, volume, (f, 1, decay), (f * 2, 0.35, decay * 0.6), (f * 2.756, 0.25, decay * 0.35), (f * 5.404, 0.12, decay * 0.15));
    }

    public Synth Mallet(double at, int key, double volume, double decay = 0.22)
    {
        double f = Tone(key);
        return Hit(at, volume, (f, 1, decay), (f * 3.93, 0.22, decay * 0.25), (f * 9.2, 0.07, 0.012));
    }

    /// <summary>Several keys at once, slightly spread like a strummed chord.</summary>
    public Synth Chord(double at, double volume, double decay, params int[] keys)
    {
        for (int i = 0; i < keys.Length; i++)
        {
            Mallet(at + i * 0.008, keys[i], volume, decay);
            Bell(at + i * 0.008, keys[i] + 12, volume * 0.28, decay);
        }

        return this;
    }

    /// <summary>Notes one after the other.</summary>
    public Synth Run(double at, double step, double volume, params int[] keys)
    {
        for (int i = 0; i < keys.Length; i++)
        {
            Mallet(at + i * step, keys[i], volume, 0.26);
            Bell(at + i * step, keys[i] + 12, volume * 0.25, 0.22);
        }

        return this;
    }

    /// <summary>Tiny high bells that fade away.</summary>
    public Synth Glitter(double at, int count, double volume, double step = 0.05)
    {
        int[] keys = [96, 100, 103, 108, 105, 112];
        for (int i = 0; i < count; i++)
        {
            Bell(at + i * step, keys[i % keys.Length], volume * (1 - i / (count + 2.0)), 0.11);
        }

        return this;
    }

    /// <summary>A soft horn: a held tone with overtones that swells and fades.</summary>
    public Synth Horn(double at, double length, int key, double volume, double bend = 0)
    {
        int start = (int)(at * Rate);
        int count = (int)(length * Rate);
        double phase = 0;
        for (int i = 0; i < count && start + i < Samples.Length; i++)
        {
            double x = i / (double)count;
            double swell = Math.Min(1, i / (0.03 * Rate)) * Math.Min(1, (1 - x) / 0.25);
            phase += Math.Tau * Tone(key) * Math.Pow(2, bend * x * x / 12) / Rate;
            double bright = 0.5 + 0.5 * swell;
            Samples[start + i] += (float)(volume * swell * (Math.Sin(phase) + 0.45 * bright * Math.Sin(2 * phase) + 0.28 * bright * Math.Sin(3 * phase) + 0.14 * bright * Math.Sin(4 * phase)));
        }

        return this;
    }

    /// <summary>A tone that slides from one pitch to another.</summary>
    public Synth Glide(double at, double volume, double from, double to, double slide, double decay)
    {
        int start = (int)(at * Rate);
        double phase = 0;
        for (int i = 0; start + i < Samples.Length; i++)
        {
            double x = i / (double)Rate;
            phase += Math.Tau * (to + (from - to) * Math.Exp(-x / slide)) / Rate;
            Samples[start + i] += (float)(volume * Math.Min(1, x / 0.002) * Math.Exp(-x / decay) * (Math.Sin(phase) + 0.18 * Math.Sin(2 * phase)));
        }

        return this;
    }

    /// <summary>Noise through a moving band-pass filter; both functions run over 0 to 1 of the length.</summary>
    public Synth Wind(double at, double length, double volume, double sharpness, Func<double, double> frequency, Func<double, double> loudness)
    {
        int start = (int)(at * Rate);
        int count = (int)(length * Rate);
        double low = 0, band = 0;
        for (int i = 0; i < count && start + i < Samples.Length; i++)
        {
            double x = i / (double)count;
            double k = 2 * Math.Sin(Math.PI * Math.Min(frequency(x), 9000) / Rate);
            low += k * band;
            band += k * (_random.NextDouble() * 2 - 1 - low - band / sharpness);
            Samples[start + i] += (float)(volume * loudness(x) * band);
        }

        return this;
    }

    /// <summary>A breath of air that changes from one tone colour to another.</summary>
    public Synth Swish(double at, double length, double volume, double from, double to) =>
        Wind(at, length, volume, 1.5, x => from * Math.Pow(to / from, x), x => Math.Pow(Math.Sin(Math.PI * Math.Pow(x, 0.7)), 2));

    /// <summary>The flick of a card.</summary>
    public Synth Flick(double at, double volume)
    {
        Wind(at, 0.035, volume * 1.4, 0.9, x => 2200 + 3200 * x, x => Math.Pow(1 - x, 1.5));
        return Hit(at + 0.012, volume * 0.5, (Between(900, 1100), 1, 0.006), (Between(2300, 2700), 0.5, 0.004));
    }

    /// <summary>Something small and hard that hits wood.</summary>
    public Synth Clack(double at, double volume)
    {
        double d = Between(0.88, 1.12);
        Hit(at, volume, (1850 * d, 0.8, 0.008), (3150 * d, 0.6, 0.006), (4900 * d, 0.35, 0.004));
        return Wind(at, 0.005, volume * 0.7, 1.2, _ => 3500, x => 1 - x);
    }

    /// <summary>One die of a throw: it leaves the hand, flies, and lands with some knocks. Each die of a throw has its own sound.</summary>
    public Synth Die(int knocks, double depth)
    {
        const double Flight = 0.57;
        return Clack(0, 0.3).Clack(Between(0.03, 0.05), 0.22).Knocks(Flight, knocks, depth);
    }

    /// <summary>A die that comes to rest on a table.</summary>
    public Synth Knocks(double at, int count, double depth)
    {
        double gap = 0.085;
        for (int i = 0; i < count; i++)
        {
            double volume = 0.9 * Math.Pow(0.7, i);
            double d = depth * Between(0.9, 1.1);
            Clack(at, volume * 0.7);
            Hit(at, volume * 0.8, (310 * d, 1, 0.02), (560 * d, 0.6, 0.014), (1040 * d, 0.4, 0.009));
            at += gap * Between(0.7, 1.3);
            gap *= 0.8;
        }

        return this;
    }

    /// <summary>A coin that falls onto others.</summary>
    public Synth Clink(double at, double volume)
    {
        double d = Between(0.94, 1.06);
        return Hit(at, volume, (2637 * d, 1, 0.05), (4186 * d, 0.7, 0.04), (6300 * d, 0.4, 0.025), (8800 * d, 0.2, 0.015));
    }

    /// <summary>The reverb of a small room: four looped echoes, and two filters that blur them.</summary>
    public Synth Room(double share, double length = 0.72)
    {
        float[] input = Samples;
        float[] output = new float[input.Length];
        foreach (int delay in new[] { 1116, 1277, 1422, 1617 })
        {
            float[] line = new float[delay];
            float soft = 0;
            for (int i = 0, p = 0; i < input.Length; i++, p = (p + 1) % delay)
            {
                float y = line[p];
                soft = y * 0.7f + soft * 0.3f;
                line[p] = input[i] + (float)length * soft;
                output[i] += y * 0.25f;
            }
        }

        foreach (int delay in new[] { 556, 225 })
        {
            float[] line = new float[delay];
            for (int i = 0, p = 0; i < output.Length; i++, p = (p + 1) % delay)
            {
                float y = line[p] - 0.5f * output[i];
                line[p] = output[i] + 0.5f * y;
                output[i] = y;
            }
        }

        for (int i = 0; i < input.Length; i++)
        {
            output[i] = input[i] + (float)share * output[i];
        }

        Samples = output;
        return this;
    }
}
