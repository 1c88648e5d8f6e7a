using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Studio.Engine;

/// <summary>
/// Plays through the system's default audio device. It requests samples on its own thread and follows changes of the default device.
/// </summary>
internal sealed unsafe class AudioDevice : ILoudspeaker
{
    /// <summary>Samples per channel that the device requests at once. Smaller buffers run dry during garbage collections.</summary>
    private const int BufferFrames = 2048;

    private readonly Action<Span<float>> _mix;
    private readonly float[] _buffer = new float[2048];
    private GCHandle _self;
    private SDL_AudioStream* _stream;

    private AudioDevice(Action<Span<float>> mix) => _mix = mix;

    public bool IsSilent => Count == 0;

    private static int Count
    {
        get
        {
            using var devices = SDL_GetAudioPlaybackDevices();
            return devices?.Count ?? 0;
        }
    }

    /// <summary>Returns null and the reason if nothing can play sound here.</summary>
    public static AudioDevice? Open(int sampleRate, Action<Span<float>> mix, out string problem)
    {
        problem = "";
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, BufferFrames.ToString(CultureInfo.InvariantCulture));
        // The audio system stays initialised even if no device opens, because it reports when one is plugged in.
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) == 0 && !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            problem = SDL_GetError() ?? "unknown reason";
            return null;
        }

        var device = new AudioDevice(mix);
        device._self = GCHandle.Alloc(device);
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = sampleRate };
        device._stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &OnSamplesWanted, GCHandle.ToIntPtr(device._self));
        if (device._stream is null)
        {
            problem = SDL_GetError() ?? "unknown reason";
            device._self.Free();
            return null;
        }

        SDL_ResumeAudioStreamDevice(device._stream);
        return device;
    }

    public void Dispose()
    {
        if (_self.IsAllocated)
        {
            SDL_DestroyAudioStream(_stream);
            _self.Free();
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnSamplesWanted(nint handle, SDL_AudioStream* stream, int bytes, int total)
    {
        var device = (AudioDevice)GCHandle.FromIntPtr(handle).Target!;
        for (int left = bytes / sizeof(float); left > 0;)
        {
            var part = device._buffer.AsSpan(0, Math.Min(device._buffer.Length, left + left % 2));
            device._mix(part);
            fixed (float* samples = part)
            {
                SDL_PutAudioStreamData(stream, (nint)samples, part.Length * sizeof(float));
            }

            left -= part.Length;
        }
    }
}
