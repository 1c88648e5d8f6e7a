namespace Studio.Engine;

/// <summary>
/// Plays the game's sounds and its music. Without a device it is silent, and <see cref="Tick"/> moves the sounds on; a test can
/// also pull the samples by hand.
/// </summary>
public sealed class AudioMixer(SoundStore clips, EngineLog log, int sampleRate = 44100) : IDisposable
{
    private const int ChunkFrames = 256;

    /// <summary>How often one sound is heard at the same time, each time softer: a shower of coins rings, it doesn't roar.</summary>
    private const int MostAlike = 4;

    private readonly Lock _lock = new();
    private readonly List<AudioVoice> _voices = [];
    private readonly HashSet<string> _reported = [];
    private AudioDevice? _device;
    private AudioVoice? _music;
    private float _gain = 1;

    /// <summary>The device's sound went off (true) or came back.</summary>
    public event Action<bool>? DeviceMuteChanged;

    /// <summary>Devices came or went; the sound has followed already.</summary>
    public event Action? DeviceChanged;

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

        _device = AudioDevice.Open(sampleRate, samples => Mix(samples, canWait: false), out string problem);
        IsDeviceMuted = _device is null;
        if (_device is not null)
        {
            Task.Run(Clips.Prepare);
        }
        else if (_reported.Add("device"))
        {
            log.Warning($"No sound: {problem}");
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
                if (voice.Clip.Name == name || (Clips.Groups.TryGetValue(name, out var variations) && variations.Contains(voice.Clip.Name)))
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

    /// <summary>Call it each frame: without a device it moves the sounds on.</summary>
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

                if (_device is null && !IsPaused)
                {
                    voice.Run((int)Math.Round(seconds * sampleRate), default, sampleRate, default);
                }
            }

            _voices.RemoveAll(static v => !v.IsPlaying);
        }
    }

    /// <summary>Looks again which devices there are.</summary>
    public void RefreshDevice()
    {
        Open();
        bool isMuted = _device is null || AudioDevice.Count == 0;
        bool hasChanged = isMuted != IsDeviceMuted;
        IsDeviceMuted = isMuted;
        DeviceChanged?.Invoke();
        if (hasChanged)
        {
            DeviceMuteChanged?.Invoke(isMuted);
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
            var alike = loops ? [] : _voices.FindAll(other => other.IsHeard && other.Clip == clip);
            if (alike.Count >= MostAlike)
            {
                alike[0].Stop(0.06);
            }

            var voice = new AudioVoice(clip, group, volume / (1 + alike.Count * 0.25f), pitch, delay, loops, fadeIn);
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
