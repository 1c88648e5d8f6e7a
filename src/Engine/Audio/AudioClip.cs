namespace Studio.Engine;

/// <summary>A sound of the game. Its length is known at once, its samples are read when it is first played.</summary>
public sealed class AudioClip
{
    private readonly Lazy<Task<float[]>> _samples;

    /// <param name="sampleRate">Samples of each side per second.</param>
    /// <param name="frameCount">How many samples each side has.</param>
    /// <param name="read">Fills the samples, left and right in turn; called once, off the main thread.</param>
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

    /// <summary>How long the clip is, in seconds.</summary>
    public double Length => FrameCount / (double)SampleRate;

    /// <summary>What went wrong while reading; the rest of the clip is then silent.</summary>
    public string? Problem { get; private set; }

    /// <summary>The samples, left and right in turn. Asking for them begins to read them.</summary>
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
