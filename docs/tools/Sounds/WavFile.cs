/// <summary>Writes a sound at a given loudness, so that no clip stands out.</summary>
static class WavFile
{
    private const double Highest = 0.89;

    /// <param name="path">The file.</param>
    /// <param name="samples">The sound.</param>
    /// <param name="decibels">How loud its loudest twentieth of a second shall be.</param>
    /// <param name="isLoop">The end goes over into the beginning and is not faded out.</param>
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
            // Short peaks are rounded off rather than cut.
            double value = samples[i] * gain;
            value = peak > Highest ? Math.Tanh(value / Highest) * Highest : value;
            file.Write((short)(value * 32767 * Math.Min(1, (samples.Length - i) / (double)fade)));
        }
    }

    /// <summary>Ears take more notice of what lies between 500 and 5,000 Hz: a simple slope stands in for that.</summary>
    private static double Loudest(float[] samples)
    {
        const int Window = Synth.Rate / 20;
        double best = 1e-9, sum = 0;
        double[] squares = new double[samples.Length];
        float last = 0, low = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            low += 0.05f * (samples[i] - low);
            float heard = 0.35f * low + (samples[i] - low);
            heard = 0.8f * heard + 0.2f * last;
            last = heard;
            squares[i] = heard * heard;
            sum += squares[i] - (i >= Window ? squares[i - Window] : 0);
            best = Math.Max(best, sum / Window);
        }

        return Math.Sqrt(best);
    }
}
