/*
 * Tests the mixer by comparing its output with sounds whose samples are known. A test writes files
 * into its SoundFolder, creates a mixer on them, starts voices or songs, and calls Pull, which
 * moves the mixer forward by that many frames. Output is interleaved stereo: frame i has its left
 * sample at i * 2 and its right one at i * 2 + 1, so [^2] and [^1] are the last left and right
 * samples. Unless a test says otherwise, 44,100 frames are a second.
 */
namespace Studio.Engine.Tests;

public sealed class AudioMixerTest : IDisposable
{
    private readonly SoundFolder _sounds = new();

    public void Dispose() => _sounds.Dispose();

    [Fact]
    public void Sounds_are_mixed_with_the_correct_volume_start_and_length()
    {
        _sounds.Write("long", 1000, _ => (0.25f, -0.25f));
        _sounds.Write("short", 300, _ => (0.5f, 0.5f));
        using var mixer = _sounds.Mixer();
        mixer.Effects.Volume = 0.5f;
        var voice = mixer.Play("long");
        // The delay is exactly 100 frames, so the sound covers frames 100 to 399.
        mixer.Play("short", volume: 0.5f, delay: 100 / 44100.0);
        // Blocks of 77 frames make the starts and ends at 100, 400 and 1000 fall inside a block
        // rather than on its edge.
        float[] output = Pull(mixer, 1200, step: 77);
        for (int i = 0; i < 1200; i++)
        {
            // Both sounds reach 0.125: the long one by 0.25 * 0.5 for the effects volume, the
            // short one by 0.5 * 0.5 * 0.5 with its own volume. The long one is negative on the
            // right, hence the subtraction there.
            float first = i < 1000 ? 0.125f : 0;
            float second = i is >= 100 and < 400 ? 0.125f : 0;
            Assert.True(MathF.Abs(output[i * 2] - (first + second)) < 1e-6f, $"Left is {output[i * 2]} at {i}");
            Assert.True(MathF.Abs(output[i * 2 + 1] - (second - first)) < 1e-6f, $"Right is {output[i * 2 + 1]} at {i}");
        }

        Assert.False(voice!.IsPlaying);
    }

    [Fact]
    public void Repeating_a_sound_many_times_is_no_louder_than_playing_it_twice()
    {
        _sounds.Write("coin", 44100, _ => (0.1f, 0.1f));
        using var mixer = _sounds.Mixer();
        // The last play starts after 19,500 frames, when the first of 44,100 is still running, so
        // all 40 overlap. Unlimited, they would add up to 4.
        for (int i = 0; i < 40; i++)
        {
            mixer.Play("coin");
            Pull(mixer, 500);
        }

        Assert.InRange(Pull(mixer, 4000)[^1], 0.15f, 0.21f);
    }

    [Fact]
    public void Variations_of_a_sound_share_one_loudness_limit()
    {
        _sounds.Write("dice-1", 44100, _ => (0.1f, 0.1f));
        _sounds.Write("dice-2", 44100, _ => (0.1f, 0.1f));
        using var mixer = _sounds.Mixer();
        for (int i = 0; i < 6; i++)
        {
            mixer.Play("dice");
        }

        // Six plays at 0.1 would reach 0.6 without a limit that covers both variations.
        Assert.InRange(Pull(mixer, 1000)[^1], 0.3f, 0.36f);
    }

    [Fact]
    public void Music_resumes_where_it_was_paused()
    {
        // The left sample rises with its index, so the output tells the position in the song.
        _sounds.Write("song", 44100, i => (i / 44100f, 0));
        using var mixer = _sounds.Mixer();
        mixer.PlaySong("song", fade: 0);
        float before = Pull(mixer, 1024)[^2];
        mixer.IsPaused = true;
        Assert.Equal(0, Pull(mixer, 20000)[^2]);
        mixer.IsPaused = false;
        // 1,024 frames raise the sample by about 0.023. Had the song run on during the 20,000
        // paused frames, it would be about 0.45 higher.
        Assert.InRange(Pull(mixer, 1024)[^2] - before, 0, 0.05f);
    }

    [Theory]
    [InlineData(1, 44100)]
    [InlineData(1.04f, 44100)]
    [InlineData(0.5f, 44100)]
    [InlineData(1, 22050)]
    [InlineData(1, 48000)]
    public void A_looped_sound_has_no_gap_at_any_pitch_or_sample_rate(float pitch, int clipRate)
    {
        // Seven complete waves. Any gap or repeated sample where the loop restarts would break the curve.
        const int Frames = 1001;
        _sounds.Write("wave", Frames, i => (0.5f * MathF.Sin(i * 7 * MathF.Tau / Frames), 0), clipRate);
        using var mixer = _sounds.Mixer();
        mixer.Play("wave", pitch: pitch, loops: true);
        float[] output = Pull(mixer, 5000, step: 441);
        for (int i = 0; i < 5000; i++)
        {
            // The position in the clip that output frame i should play: at half pitch frame 100
            // plays 50, and at 48,000 Hz frame 147 plays 160. It is not wrapped at the clip's end,
            // because the sine of whole waves continues there by itself.
            double place = i * (double)pitch * clipRate / 44100;
            double expected = 0.5 * Math.Sin(place * 7 * Math.Tau / Frames);
            // Slipping by one sample can change the value by about 0.02, ten times the tolerance,
            // which leaves room for interpolation.
            Assert.True(Math.Abs(output[i * 2] - expected) < 0.002, $"{output[i * 2]} instead of {expected} at {i}");
        }
    }

    [Fact]
    public void The_shipped_song_loops_without_a_seam()
    {
        var clip = SoundStore.Default.Find("MainTheme")!;
        using var mixer = new AudioMixer(SoundStore.Default, _sounds.Log);
        mixer.PlaySong("MainTheme", fade: 0);
        float[] output = Pull(mixer, clip.FrameCount + 1000, step: 50000);
        // 2,000 floats are 1,000 frames, the part pulled beyond the clip's length. They must
        // repeat the beginning exactly.
        Assert.Equal(output[..2000], output[^2000..]);
        float biggestStep = 0;
        for (int i = 2; i < clip.FrameCount * 2; i++)
        {
            // Compares samples two apart, as neighbours belong to different channels.
            biggestStep = MathF.Max(biggestStep, MathF.Abs(output[i] - output[i - 2]));
        }

        // The first left sample of the second pass. Its step from the last one of the first pass
        // may not exceed the biggest step within the song.
        int seam = clip.FrameCount * 2;
        Assert.True(MathF.Abs(output[seam] - output[seam - 2]) <= biggestStep);
        Assert.Null(clip.Problem);
    }

    [Fact]
    public void Songs_cross_fade_at_constant_power()
    {
        // One song is only on the left and the other only on the right, so each one's gain can be
        // read separately while they fade.
        _sounds.Write("old", 500, _ => (0.5f, 0));
        _sounds.Write("new", 500, _ => (0, 0.5f));
        using var mixer = _sounds.Mixer();
        mixer.PlaySong("old", fade: 0);
        Pull(mixer, 1000);
        mixer.PlaySong("new", fade: 0.1);
        // Asking again for the song that is already fading in must not disturb the fade.
        mixer.PlaySong("new", fade: 0.1);
        float[] output = Pull(mixer, 6000);
        for (int i = 0; i < 6000; i++)
        {
            // The squares of both channels must keep adding up to 0.5 * 0.5 = 0.25. The fade takes
            // 4,410 of the 6,000 frames, so the end is the new song alone.
            float power = output[i * 2] * output[i * 2] + output[i * 2 + 1] * output[i * 2 + 1];
            Assert.True(MathF.Abs(power - 0.25f) < 0.01f, $"The power is {power} at {i}");
        }

        Assert.Equal((0, 0.5f), (output[^2], output[^1]));
        Assert.Equal("new", mixer.Song);
        mixer.StopSong(fade: 0.01);
        Pull(mixer, 1000);
        Assert.All(Pull(mixer, 100), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void Missing_and_broken_sounds_are_logged_once_and_others_still_play()
    {
        _sounds.Write("good", 100, _ => (0.5f, 0.5f));
        _sounds.Write("broken.wav", "no sound at all");
        _sounds.Write("torn.ogg", "OggS and then nothing");
        using var mixer = _sounds.Mixer();
        // Asks three times for each bad sound, while the log below must hold a single line for
        // each.
        for (int i = 0; i < 3; i++)
        {
            Assert.Null(mixer.Play("absent"));
            Assert.Null(mixer.Play("broken"));
            Assert.Null(mixer.Play("torn"));
        }

        Assert.Equal(0, mixer.LengthOf("absent"));
        mixer.Play("good");
        Assert.Equal(0.5f, Pull(mixer, 1)[0]);
        Assert.Collection(
            _sounds.Log.Errors,
            line => Assert.Contains("'absent' is missing", line),
            line => Assert.Contains("'broken' is broken", line),
            line => Assert.Contains("'torn' is broken", line));
    }

    [Fact]
    public void Stopping_a_sound_also_stops_its_variations_and_delayed_plays()
    {
        _sounds.Write("dice-1", 5000, _ => (0.2f, 0.2f));
        _sounds.Write("dice-2", 5000, _ => (0.2f, 0.2f));
        _sounds.Write("coin", 5000, _ => (0.1f, 0.1f));
        using var mixer = _sounds.Mixer();
        Assert.Equal(["coin", "dice"], mixer.Clips.Groups.Keys);
        // Many quiet plays give both variations the chance to be picked. The group's name is the
        // file name without its number.
        var names = Enumerable.Range(0, 40).Select(_ => mixer.Play("dice", volume: 0.01f)!.Clip.Name).ToHashSet();
        Assert.Equal(["dice-1", "dice-2"], names.Order());
        // Would start after 882 frames, within the first 1,000 pulled below, and so be heard in
        // the second 1,000 if Stop had missed it.
        mixer.Play("dice", delay: 0.02);
        mixer.Play("coin");
        mixer.Stop("dice");
        Pull(mixer, 1000);
        Assert.All(Pull(mixer, 1000), sample => Assert.Equal(0.1f, sample));
    }

    [Fact]
    public void Muted_sounds_keep_running_and_many_loud_sounds_do_not_clip()
    {
        // The step from 0.3 to 0.6 at frame 2000 shows whether the sound moved on while muted:
        // after 2,500 frames it must be at 0.6.
        _sounds.Write("step", 4000, i => (i < 2000 ? 0.3f : 0.6f, 0));
        using var mixer = _sounds.Mixer();
        mixer.Play("step");
        mixer.IsMuted = true;
        Pull(mixer, 1000);
        Assert.All(Pull(mixer, 1000), sample => Assert.Equal(0, sample));
        mixer.IsMuted = false;
        Pull(mixer, 500);
        Assert.Equal(0.6f, Pull(mixer, 1)[0]);
        for (int i = 0; i < 30; i++)
        {
            mixer.Play("step");
        }

        // The 30 new plays alone would add up to 9 without any limiting.
        Assert.All(Pull(mixer, 1000), sample => Assert.InRange(sample, 0, 1));
    }

    [Fact]
    public void Without_an_audio_device_sounds_end_according_to_the_app_clock()
    {
        using var app = new EngineApp(new HeadlessHost(54, 96));
        var voice = app.Audio.Play("WinMatch", delay: 0.5)!;
        // The voice should end at 0.5 seconds plus its length. The two checks are at 0.05 seconds
        // before and after that, and nothing here calls Mix.
        app.RunFor(0.45 + voice.Clip.Length);
        Assert.True(voice.IsPlaying);
        app.RunFor(0.1);
        Assert.False(voice.IsPlaying);
        Assert.Empty(app.Log.Errors);
    }

    /// <summary>
    /// Mixes the frames in blocks of at most step frames, the last one shorter if needed: 1,200
    /// frames in steps of 77 are 15 full blocks and one of 45. Lengths double because a frame has
    /// two floats.
    /// </summary>
    private static float[] Pull(AudioMixer mixer, int frames, int step = 512)
    {
        float[] output = new float[frames * 2];
        for (int i = 0; i < output.Length; i += step * 2)
        {
            mixer.Mix(output.AsSpan(i, Math.Min(step * 2, output.Length - i)));
        }

        return output;
    }
}
