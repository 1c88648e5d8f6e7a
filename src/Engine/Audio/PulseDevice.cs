using System.Runtime.InteropServices;

namespace Studio.Engine;

/// <summary>
/// The sound server of Linux desktops. Loudspeakers and the server itself may go and come back: meanwhile the sounds go on unheard.
/// </summary>
internal sealed unsafe partial class PulseDevice : ILoudspeaker
{
    private const string Library = "libpulse-simple.so.0";
    private const int PlayDirection = 1;
    private const int FloatFormat = 5;
    private const int NoSuchThing = 5;

    /// <summary>Samples of each side that are made at once, and how many wait with the server.</summary>
    private const int PartFrames = 512;
    private const int BufferFrames = 2048;

    private static readonly TimeSpan _retry = TimeSpan.FromSeconds(3);

    private readonly int _sampleRate;
    private readonly Action<Span<float>> _mix;
    private readonly Thread _thread;
    private nint _stream;
    private volatile bool _isSilent;
    private volatile bool _isEnding;

    private PulseDevice(int sampleRate, Action<Span<float>> mix, nint stream)
    {
        (_sampleRate, _mix, _stream, _isSilent) = (sampleRate, mix, stream, stream == 0);
        _thread = new Thread(Play) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.Highest };
        _thread.Start();
    }

    public bool IsSilent => _isSilent;

    /// <summary>Null where no such server runs, or where the player's settings name another way to play.</summary>
    public static PulseDevice? Open(int sampleRate, Action<Span<float>> mix)
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("SDL_AUDIO_DRIVER") is not (null or "" or "pulseaudio") || !NativeLibrary.TryLoad(Library, out _))
        {
            return null;
        }

        nint stream = Connect(sampleRate, out int error);
        return stream != 0 || error == NoSuchThing ? new PulseDevice(sampleRate, mix, stream) : null;
    }

    public void Dispose()
    {
        _isEnding = true;
        _thread.Join();
    }

    private static nint Connect(int sampleRate, out int error)
    {
        var format = new SampleFormat { Format = FloatFormat, Rate = (uint)sampleRate, Channels = 2 };
        const uint Bytes = BufferFrames * 2 * sizeof(float);
        var buffer = new BufferSizes { Most = uint.MaxValue, Target = Bytes, BeforeStart = uint.MaxValue, LeastRequest = uint.MaxValue, Fragment = uint.MaxValue };
        return New(null, AppDomain.CurrentDomain.FriendlyName, PlayDirection, null, "Sound", &format, null, &buffer, out error);
    }

    private void Play()
    {
        float[] samples = new float[PartFrames * 2];
        double lastTry = MachineTime.Seconds;
        while (!_isEnding)
        {
            _mix(samples);
            if (_stream != 0)
            {
                fixed (float* data = samples)
                {
                    if (Write(_stream, data, (nuint)(samples.Length * sizeof(float)), out _) >= 0)
                    {
                        continue;
                    }
                }

                Free(_stream);
                _stream = 0;
                _isSilent = true;
            }

            Thread.Sleep(TimeSpan.FromSeconds((double)PartFrames / _sampleRate));
            if (MachineTime.Seconds - lastTry > _retry.TotalSeconds)
            {
                _stream = Connect(_sampleRate, out _);
                _isSilent = _stream == 0;
                lastTry = MachineTime.Seconds;
            }
        }

        if (_stream != 0)
        {
            Free(_stream);
        }
    }

    [LibraryImport(Library, EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint New(string? server, string name, int direction, string? device, string streamName, SampleFormat* format, void* channels, BufferSizes* buffer, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_write")]
    private static partial int Write(nint stream, void* data, nuint bytes, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_free")]
    private static partial void Free(nint stream);

    private struct SampleFormat
    {
        public int Format;
        public uint Rate;
        public byte Channels;
    }

    /// <summary>All in bytes; the highest number leaves a size to the server.</summary>
    private struct BufferSizes
    {
        public uint Most;
        public uint Target;
        public uint BeforeStart;
        public uint LeastRequest;
        public uint Fragment;
    }
}
