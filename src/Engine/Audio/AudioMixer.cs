namespace Studio.Engine;

/// <summary>
/// Plays the game's sounds and music. Without a device it stays silent, and <see cref="Tick"/> advances the sounds. Tests can also request the
/// samples themselves.
/// </summary>
public sealed class AudioMixer(SoundStore clips, EngineLog log, int sampleRate = 44100) : IDisposable
{
    private const int ChunkFrames = 256;

    /// <summary>
    /// How many instances of one sound, including its variations, can play at once, each softer than the one before: a shower of coins should ring,
    /// not roar.
    /// </summary>
    private const int MostAlike = 6;

    /// <summary>How often to check whether the device still exists.</summary>
    private const double RetrySeconds = 3;

    private readonly Lock _lock = new();
    private readonly List<AudioVoice> _voices = [];
    private readonly HashSet<string> _reported = [];
    private ILoudspeaker? _device;
    private bool _hadDevice;
    private double _sinceTry;
    private AudioVoice? _music;
    private float _gain = 1;

    /// <summary>Raised with true when the device goes silent, and with false when it returns.</summary>
    public event Action<bool>? DeviceMuteChanged;

    public SoundStore Clips { get; } = clips;

    public AudioGroup Effects { get; } = new();

    public AudioGroup Music { get; } = new();

    /// <summary>Silences everything. The sounds continue unheard.</summary>
    public bool IsMuted { get; set; }

    /// <summary>Pauses all sounds, for example while the game is in the background.</summary>
    public bool IsPaused { get; set; }

    /// <summary>True if there is no device to play on.</summary>
    public bool IsDeviceMuted { get; private set; }

    /// <summary>The name of the song that is playing.</summary>
    public string? Song => _music is { IsPlaying: true } music ? music.Clip.Name : null;

    /// <summary>Opens the default audio device. If there is none, this is logged once.</summary>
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

    /// <summary>
    /// Reads all sounds on a background thread, so that none is late when it is first played. Call it after start-up, which it would slow down.
    /// </summary>
    public void Prepare()
    {
        if (_device is not null)
        {
            Task.Run(Clips.Prepare);
        }
    }

    /// <summary>
    /// Plays a clip once, or in a gapless loop. If the sound has variations, one is chosen. Returns null if the clip is missing or broken, which is
    /// logged once.
    /// </summary>
    /// <param name="name">The file's path below assets/sounds, without the extension.</param>
    /// <param name="volume">From 0 to 1.</param>
    /// <param name="pitch">1 plays the clip as it is, 2 an octave higher.</param>
    /// <param name="delay">Seconds until it starts.</param>
    /// <param name="loops">Whether it repeats until it is stopped.</param>
    /// <param name="group">The effects group by default.</param>
    public AudioVoice? Play(string name, float volume = 1, float pitch = 1, double delay = 0, bool loops = false, AudioGroup? group = null) =>
        Start(name, group ?? Effects, volume, pitch, delay, loops, 0);

    /// <summary>Plays a song in a loop and fades out the previous one. If the same song is already playing, it just continues.</summary>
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

    /// <summary>Stops every instance of a sound, including those that have not started yet.</summary>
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

    /// <summary>Returns the length of a clip in seconds, or 0 if it is missing.</summary>
    public double LengthOf(string name) => Find(name)?.Length ?? 0;

    /// <summary>Mixes the next interleaved samples.</summary>
    public void Mix(Span<float> output) => Mix(output, canWait: true);

    /// <summary>Call this each frame. Without a working device, it advances the sounds silently, so that they aren't played late.</summary>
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

    /// <summary>Looks for devices again. A silent device may belong to a sound server that has ended, so it is reopened.</summary>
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

    /// <summary>Applies the master volume and soft-clips the sum of many loud sounds.</summary>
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
