using System.Runtime.InteropServices;

namespace Studio.Engine;

/// <summary>
/// Plays through the sound server of Linux desktops. Outputs and the server itself can disappear and return, and a suspended output takes no samples:
/// the sounds then continue unheard. All requests to the server run on the sound thread, because an answer may never come.
/// </summary>
internal sealed unsafe partial class PulseDevice : ILoudspeaker
{
    private const string Library = "libpulse-simple.so.0";
    private const int PlayDirection = 1;
    private const int FloatFormat = 5;
    private const int NoSuchThing = 5;

    /// <summary>Samples per channel that are written at once, and how many are buffered in the server.</summary>
    private const int PartFrames = 512;
    private const int BufferFrames = 2048;

    private const double SecondsToRetry = 3;

    /// <summary>The server normally takes the next part within hundredths of a second. After this time, stop waiting for it.</summary>
    private const double Moment = 0.3;

    private readonly int _sampleRate;
    private readonly Action<Span<float>> _mix;
    private readonly Thread _thread;
    private readonly TaskCompletionSource<bool> _isThere = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private nint _stream;
    private volatile bool _isSilent = true;
    private volatile bool _isEnding;

    /// <summary>When the oldest unanswered request was sent to the server, or 0 if there is none.</summary>
    private double _askedAt;

    private PulseDevice(int sampleRate, Action<Span<float>> mix)
    {
        (_sampleRate, _mix) = (sampleRate, mix);
        _thread = new Thread(Play) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.Highest };
        _thread.Start();
    }

    public bool IsSilent => _isSilent || IsStuck;

    public bool IsStuck => Volatile.Read(ref _askedAt) is > 0 and var since && MachineTime.Seconds - since > Moment;

    /// <summary>Returns null if no such server is running, or if the player's settings choose another output.</summary>
    public static PulseDevice? Open(int sampleRate, Action<Span<float>> mix)
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("SDL_AUDIO_DRIVER") is not (null or "" or "pulseaudio") || !NativeLibrary.TryLoad(Library, out _))
        {
            return null;
        }

        // If no server is running, that is known immediately. A busy one may take longer.
        var device = new PulseDevice(sampleRate, mix);
        device._isEnding = device._isThere.Task.Wait(TimeSpan.FromSeconds(Moment)) && !device._isThere.Task.Result;
        return device._isEnding ? null : device;
    }

    public void Dispose()
    {
        _isEnding = true;
        _thread.Join(TimeSpan.FromSeconds(Moment));
    }

    private nint Connect(out int error)
    {
        var format = new SampleFormat { Format = FloatFormat, Rate = (uint)_sampleRate, Channels = 2 };
        const uint Bytes = BufferFrames * 2 * sizeof(float);
        var buffer = new BufferSizes { Most = uint.MaxValue, Target = Bytes, BeforeStart = uint.MaxValue, LeastRequest = uint.MaxValue, Fragment = uint.MaxValue };
        Volatile.Write(ref _askedAt, MachineTime.Seconds);
        nint stream = New(null, AppDomain.CurrentDomain.FriendlyName, PlayDirection, null, "Sound", &format, null, &buffer, out error);
        Volatile.Write(ref _askedAt, 0);
        _isSilent = stream == 0;
        return stream;
    }

    private void Play()
    {
        _stream = Connect(out int problem);
        _isThere.SetResult(_stream != 0 || problem == NoSuchThing);
        float[] samples = new float[PartFrames * 2];
        double lastTry = MachineTime.Seconds;
        while (!_isEnding)
        {
            _mix(samples);
            if (_stream != 0)
            {
                fixed (float* data = samples)
                {
                    Volatile.Write(ref _askedAt, MachineTime.Seconds);
                    int result = Write(_stream, data, (nuint)(samples.Length * sizeof(float)), out _);
                    Volatile.Write(ref _askedAt, 0);
                    if (result >= 0)
                    {
                        continue;
                    }
                }

                Free(_stream);
                _stream = 0;
                _isSilent = true;
            }

            Thread.Sleep(TimeSpan.FromSeconds((double)PartFrames / _sampleRate));
            if (MachineTime.Seconds - lastTry > SecondsToRetry)
            {
                _stream = Connect(out _);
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

    /// <summary>All sizes are in bytes. The highest number lets the server choose.</summary>
    private struct BufferSizes
    {
        public uint Most;
        public uint Target;
        public uint BeforeStart;
        public uint LeastRequest;
        public uint Fragment;
    }
}
