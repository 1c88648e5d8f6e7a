/*
 * Gives audio tests a temporary folder of sounds, which exists from the constructor until Dispose
 * deletes it. Write adds files, and Mixer reads them through a new store for every call, while all
 * mixers report to the same Log.
 */
namespace Studio.Engine.Tests;

/// <summary>An asset folder with sounds whose samples are known to the test.</summary>
internal sealed class SoundFolder : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("sounds").FullName;

    public SoundFolder()
    {
        Directory.CreateDirectory(Path.Combine(_root, "sounds"));
        // Tests provoke errors on purpose and read them from Errors instead.
        Log.ToConsole = false;
    }

    public EngineLog Log { get; } = new();

    public AudioMixer Mixer(int sampleRate = 44100) => new(new SoundStore(new AssetFolder(_root)), Log, sampleRate);

    public void Write(string file, string text) => File.WriteAllText(Path.Combine(_root, "sounds", file), text);

    /// <summary>Writes a stereo file whose samples are calculated from their index.</summary>
    public void Write(string name, int frames, Func<int, (float Left, float Right)> sample, int sampleRate = 44100)
    {
        using var writer = new BinaryWriter(File.Create(Path.Combine(_root, "sounds", name + ".wav")));
        // Two channels of four-byte floats make 8 bytes a frame.
        int bytes = frames * 8;
        writer.Write("RIFF"u8);
        // The RIFF size leaves out its own first 8 bytes: 4 for "WAVE", 24 for the format chunk
        // and 8 for the data header make 36.
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        // Format 3 means floating-point samples, which keep the test's values exact.
        writer.Write((short)3);
        writer.Write((short)2);
        writer.Write(sampleRate);
        writer.Write(sampleRate * 8);
        writer.Write((short)8);
        writer.Write((short)32);
        writer.Write("data"u8);
        writer.Write(bytes);
        for (int i = 0; i < frames; i++)
        {
            var (left, right) = sample(i);
            writer.Write(left);
            writer.Write(right);
        }
    }

    public void Dispose() => Directory.Delete(_root, true);
}
