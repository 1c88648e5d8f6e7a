namespace Studio.Engine;

/// <summary>A sound. Its length is known immediately; its samples are read when it is first played.</summary>
public sealed class AudioClip
{
    private readonly Lazy<Task<float[]>> _samples;

    /// <param name="sampleRate">Samples per second and channel.</param>
    /// <param name="frameCount">Samples per channel.</param>
    /// <param name="read">Fills the buffer with interleaved left and right samples. Called once, on a background thread.</param>
    public AudioClip(string name, int sampleRate, int frameCount, Action<float[]> read)
    {
        Name = name;
        SampleRate = sampleRate;
        FrameCount = frameCount;
        _samples = new Lazy<Task<float[]>>(() => Task.Run(() => Read(read)));
    }

    public string Name { get; }

    public int SampleRate { get; }

    public int FrameCount { get; }

    /// <summary>The length in seconds.</summary>
    public double Length => FrameCount / (double)SampleRate;

    /// <summary>What went wrong while reading. The rest of the clip is then silent.</summary>
    public string? Problem { get; private set; }

    /// <summary>The interleaved samples. The first access starts reading them.</summary>
    internal Task<float[]> Samples => _samples.Value;

    private float[] Read(Action<float[]> read)
    {
        float[] samples = new float[FrameCount * 2];
        try
        {
            read(samples);
        }
        catch (Exception e)
        {
            Problem = e.Message;
        }

        return samples;
    }
}
