namespace Studio.Engine;

/// <summary>
/// Plays the game's sounds and its music. Without a device it is silent, and <see cref="Tick"/> moves the sounds on; a test can
/// also pull the samples by hand.
/// </summary>
public sealed class AudioMixer(SoundStore clips, EngineLog log, int sampleRate = 44100) : IDisposable
{
    private const int ChunkFrames = 256;

    /// <summary>How often one sound is heard at the same time, whichever of its variations, each time softer: a shower of coins rings, it doesn't roar.</summary>
    private const int MostAlike = 6;

    /// <summary>How often it looks whether the device is still there.</summary>
    private const double RetrySeconds = 3;

    private readonly Lock _lock = new();
    private readonly List<AudioVoice> _voices = [];
    private readonly HashSet<string> _reported = [];
    private ILoudspeaker? _device;
    private bool _hadDevice;
    private double _sinceTry;
    private AudioVoice? _music;
    private float _gain = 1;

    /// <summary>The device's sound went off (true) or came back.</summary>
    public event Action<bool>? DeviceMuteChanged;

    public SoundStore Clips { get; } = clips;

    public AudioGroup Effects { get; } = new();

    public AudioGroup Music { get; } = new();

    /// <summary>Silences everything, which goes on unheard.</summary>
    public bool IsMuted { get; set; }

    /// <summary>Holds everything where it is, as while the game lies in the background.</summary>
    public bool IsPaused { get; set; }

    /// <summary>There is no device to play on.</summary>
    public bool IsDeviceMuted { get; private set; }

    /// <summary>The name of the song that plays.</summary>
    public string? Song => _music is { IsPlaying: true } music ? music.Clip.Name : null;

    /// <summary>Begins to play on the machine's device. If there is none, one log line says so.</summary>
    public void Open()
    {
        if (_device is not null)
        {
            return;
        }

        string problem = "";
        _device = (ILoudspeaker?)PulseDevice.Open(sampleRate, Fill) ?? AudioDevice.Open(sampleRate, Fill, out problem);
        IsDeviceMuted = _device is null or { IsSilent: true };
        _hadDevice |= _device is not null;
        if (_device is null && _reported.Add("device"))
        {
            log.Warning($"No sound: {problem}");
        }

        void Fill(Span<float> samples) => Mix(samples, canWait: false);
    }

    /// <summary>Reads all sounds on another thread, so that none is late when it first plays. It is for the time after the start, which it would slow.</summary>
    public void Prepare()
    {
        if (_device is not null)
        {
            Task.Run(Clips.Prepare);
        }
    }

    /// <summary>
    /// Plays a clip once, or in a loop without a gap. Of a sound with variations one is chosen. Null if the clip is missing or
    /// broken; that is logged once.
    /// </summary>
    /// <param name="name">The file's path below assets/sounds, without its ending.</param>
    /// <param name="volume">From 0 to 1.</param>
    /// <param name="pitch">1 plays the clip as it is, 2 an octave higher.</param>
    /// <param name="delay">Seconds until it starts.</param>
    /// <param name="loops">Whether it goes on until it is stopped.</param>
    /// <param name="group">The effects, if nothing else is said.</param>
    public AudioVoice? Play(string name, float volume = 1, float pitch = 1, double delay = 0, bool loops = false, AudioGroup? group = null) =>
        Start(name, group ?? Effects, volume, pitch, delay, loops, 0);

    /// <summary>Makes a song the only one, in a loop; the one before fades out meanwhile. The same song just goes on.</summary>
    public void PlaySong(string name, double fade = 1)
    {
        if (Song != name)
        {
            StopSong(fade);
            _music = Start(name, Music, 1, 1, 0, true, fade);
        }
    }

    public void StopSong(double fade = 1)
    {
        lock (_lock)
        {
            _music?.Stop(fade);
            _music = null;
        }
    }

    /// <summary>Stops every playing of a sound, those that still wait for their start too.</summary>
    public void Stop(string name)
    {
        lock (_lock)
        {
            foreach (var voice in _voices)
            {
                if (voice.Sound == name || voice.Clip.Name == name)
                {
                    voice.Stop();
                }
            }
        }
    }

    /// <summary>How many seconds a clip lasts; 0 if it is missing.</summary>
    public double LengthOf(string name) => Find(name)?.Length ?? 0;

    /// <summary>Mixes the next samples, left and right in turn.</summary>
    public void Mix(Span<float> output) => Mix(output, canWait: true);

    /// <summary>Call it each frame: without a device, or beside one that takes nothing, it moves the sounds on, so that none comes late.</summary>
    public void Tick(double seconds)
    {
        lock (_lock)
        {
            foreach (var voice in _voices)
            {
                if (voice.Clip.Problem is { } problem)
                {
                    Report(voice.Clip.Name, $"The sound '{voice.Clip.Name}' is broken: {problem}");
                }

                if (_device is null or { IsStuck: true } && !IsPaused)
                {
                    voice.Run((int)Math.Round(seconds * sampleRate), default, sampleRate, default);
                }
            }

            _voices.RemoveAll(static v => !v.IsPlaying);
        }

        _sinceTry += seconds;
        if (_hadDevice && _sinceTry > RetrySeconds)
        {
            RefreshDevice();
        }
    }

    /// <summary>Looks again which devices there are. One that has fallen silent may belong to a sound server that has ended: it is opened anew.</summary>
    public void RefreshDevice()
    {
        _sinceTry = 0;
        bool wasMuted = IsDeviceMuted;
        if (_device is null or AudioDevice { IsSilent: true })
        {
            Dispose();
            Open();
        }

        IsDeviceMuted = _device is null or { IsSilent: true };
        if (IsDeviceMuted != wasMuted)
        {
            DeviceMuteChanged?.Invoke(IsDeviceMuted);
        }
    }

    public void Dispose()
    {
        _device?.Dispose();
        _device = null;
    }

    private AudioVoice? Start(string name, AudioGroup group, float volume, float pitch, double delay, bool loops, double fadeIn)
    {
        if (Find(name) is not { } clip)
        {
            return null;
        }

        if (_device is not null)
        {
            _ = clip.Samples;
        }

        lock (_lock)
        {
            var alike = loops ? [] : _voices.FindAll(other => other.IsHeard && other.Sound == name);
            if (alike.Count >= MostAlike)
            {
                alike[0].Stop(0.06);
            }

            var voice = new AudioVoice(name, clip, group, volume / (1 + alike.Count * 0.4f), pitch, delay, loops, fadeIn);
            _voices.Add(voice);
            return voice;
        }
    }

    private AudioClip? Find(string name)
    {
        string clip = name;
        if (Clips.Groups.TryGetValue(name, out var variations) && !variations.Contains(name))
        {
            clip = variations[(EngineApp.CurrentOrNull?.Random ?? Random.Shared).Next(variations.Count)];
        }

        try
        {
            if (Clips.Find(clip) is { } found)
            {
                return found;
            }

            Report(name, $"The sound '{name}' is missing");
        }
        catch (Exception e)
        {
            Report(name, $"The sound '{clip}' is broken: {e.Message}");
        }

        return null;
    }

    private void Report(string name, string line)
    {
        if (_reported.Add(name))
        {
            log.Error(line);
        }
    }

    private void Mix(Span<float> output, bool canWait)
    {
        output.Clear();
        if (IsPaused && _gain == 0)
        {
            return;
        }

        lock (_lock)
        {
            for (int start = 0; start < output.Length; start += ChunkFrames * 2)
            {
                var chunk = output.Slice(start, Math.Min(ChunkFrames * 2, output.Length - start));
                foreach (var voice in _voices)
                {
                    var samples = voice.Clip.Samples;
                    if (voice.IsPlaying && (samples.IsCompleted || canWait))
                    {
                        voice.Run(chunk.Length / 2, chunk, sampleRate, samples.GetAwaiter().GetResult());
                    }
                }

                Finish(chunk);
            }

            _voices.RemoveAll(static v => !v.IsPlaying);
        }
    }

    /// <summary>Applies the common volume and rounds off what many sounds together drive too high.</summary>
    private void Finish(Span<float> chunk)
    {
        const float Knee = 0.9f;
        float target = IsMuted || IsPaused ? 0 : 1;
        float step = (target - _gain) * 2 / chunk.Length;
        for (int i = 0; i < chunk.Length; i++)
        {
            _gain += i % 2 == 0 ? step : 0;
            float value = chunk[i] * _gain;
            float over = MathF.Abs(value) - Knee;
            chunk[i] = over <= 0 ? value : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(over / (1 - Knee)), value);
        }

        _gain = target;
    }
}
