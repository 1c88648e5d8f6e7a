/// <summary>Writes a sound at a given loudness, so that no clip stands out.</summary>
static class WavFile
{
    private const double Highest = 0.89;

    /// <summary>Compensates for the filters' effect on the bells and mallets that most sounds consist of.</summary>
    private const double FilterGain = 0.82;

    /// <param name="path">The file.</param>
    /// <param name="samples">The sound.</param>
    /// <param name="decibels">The loudness of the loudest twentieth of a second.</param>
    /// <param name="isLoop">True if the end continues into the beginning instead of fading out.</param>
    public static void Write(string path, float[] samples, double decibels, bool isLoop = false)
    {
        double gain = Math.Pow(10, decibels / 20) / Loudest(samples);
        double peak = samples.Max(Math.Abs) * gain;
        int fade = isLoop ? 1 : samples.Length * 3 / 10;
        using var file = new BinaryWriter(File.Create(path));
        int bytes = samples.Length * 2;
        file.Write("RIFF"u8);
        file.Write(36 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)1);
        file.Write(Synth.Rate);
        file.Write(Synth.Rate * 2);
        file.Write((short)2);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(bytes);
        for (int i = 0; i < samples.Length; i++)
        {
            // Short peaks are rounded off instead of clipped.
            double value = samples[i] * gain;
            value = peak > Highest ? Math.Tanh(value / Highest) * Highest : value;
            file.Write((short)(value * 32767 * Math.Min(1, (samples.Length - i) / (double)fade)));
        }
    }

    /// <summary>Ears are more sensitive to high tones than to low ones. These are the two filters that broadcasters use to measure loudness.</summary>
    private static double Loudest(float[] samples)
    {
        const int Window = Synth.Rate / 20;
        double best = 1e-9, sum = 0;
        double[] squares = new double[samples.Length];
        var shelf = new Filter(1.5308412, -2.6509800, 1.1690791, -1.6636551, 0.7125954);
        var rumble = new Filter(1, -2, 1, -1.9891696, 0.9891990);
        for (int i = 0; i < samples.Length; i++)
        {
            double heard = rumble.Next(shelf.Next(samples[i])) * FilterGain;
            squares[i] = heard * heard;
            sum += squares[i] - (i >= Window ? squares[i - Window] : 0);
            best = Math.Max(best, sum / Window);
        }

        return Math.Sqrt(best);
    }

    /// <summary>A second-order filter for 44,100 samples per second.</summary>
    private sealed class Filter(double b0, double b1, double b2, double a1, double a2)
    {
        private double _x1, _x2, _y1, _y2;

        public double Next(double x)
        {
            double y = b0 * x + b1 * _x1 + b2 * _x2 - a1 * _y1 - a2 * _y2;
            (_x2, _x1, _y2, _y1) = (_x1, x, _y1, y);
            return y;
        }
    }
}
