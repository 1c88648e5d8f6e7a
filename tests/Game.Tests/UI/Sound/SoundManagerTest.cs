/*
 * Checks that sound, haptics and language choices outlive a restart, and that the music follows
 * the current screen and makes room for jingles. Each test drives a game on a headless host whose
 * data lies in a temporary folder. End followed by Start on the same folder acts as the restart,
 * so whatever the second game knows must have come from that folder.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class SoundManagerTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("sound-").FullName;
    private GameApp _game = null!;

    public SoundManagerTest() => Start();

    /// <summary>
    /// Looked up on each use because Start replaces _game; a mixer kept in a field would still
    /// belong to the old engine after a restart.
    /// </summary>
    private AudioMixer Mixer => _game.Engine!.Audio;

    public void Dispose()
    {
        // The game goes first, so that it no longer uses the folder when that is deleted.
        End();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Sound_and_language_settings_survive_a_restart()
    {
        // The last value is HasLocaleSet: "en-US" is reported although no language was chosen yet.
        // Assigning "de" turns it to true.
        Assert.Equal((1f, 1f, true, "en-US", false), Choices());
        var preferences = ServiceLocator.Preferences;
        (preferences.MusicVolume, preferences.SoundVolume, preferences.HapticsEnabled, preferences.Locale) = (0, 0.25f, false, "de");
        End();
        Start();
        Assert.Equal((0f, 0.25f, false, "de", true), Choices());
        Assert.Equal(0, Mixer.Music.Volume);
    }

    [Fact]
    public async Task Selecting_an_unknown_language_changes_nothing()
    {
        var fonts = _game.Engine!.Fonts;
        Assert.False(await ServiceLocator.Preferences.SetEngineLocale("klingon"));
        Assert.Same(fonts, _game.Engine.Fonts);
        Assert.True(await ServiceLocator.Preferences.SetEngineLocale("ja"));
        Assert.NotSame(fonts, _game.Engine.Fonts);
    }

    [Fact]
    public void Music_gets_softer_while_a_jingle_plays()
    {
        ServiceLocator.Preferences.MusicVolume = 0.5f;
        ServiceLocator.Sound.PlayClip("ButtonClick");
        _game.Advance(0.2);
        Assert.Equal(0.5f, Mixer.Music.Volume);
        ServiceLocator.Sound.PlayClip("WinMatch", 1);
        _game.Advance(0.9);
        Assert.Equal(0.5f, Mixer.Music.Volume);
        _game.Advance(0.6);
        // By now 1.5 s have passed since the jingle was requested, and the music is at 30 % of the
        // player's setting: 0.5 * 0.3 = 0.15. At 0.9 s it was still at 0.5.
        Assert.Equal(0.15f, Mixer.Music.Volume, 0.001f);
        _game.Advance(3);
        Assert.Equal(0.5f, Mixer.Music.Volume);
    }

    [Fact]
    public void Matches_play_their_own_music()
    {
        // "PlayOffs" comes after "Game" so that the last step also proves the change back to the
        // main theme.
        foreach (var (screen, song) in new[] { ("Lobby", "MainTheme"), ("Game", "GameTheme_01"), ("PlayOffs", "MainTheme") })
        {
            ScreenShownViewEvent.Raise(screen);
            Assert.Equal(song, Mixer.Song);
        }
    }

    [Theory]
    [InlineData("MainTheme")]
    [InlineData("GameTheme_01")]
    [InlineData("DiceRoll")]
    [InlineData("Buzzer")]
    public void Sound_clips_load_without_errors(string name)
    {
        Assert.True(Mixer.LengthOf(name) > 0);
        Assert.Empty(_game.Engine!.Log.Errors);
    }

    private static (float, float, bool, string, bool) Choices()
    {
        var preferences = ServiceLocator.Preferences;
        return (preferences.MusicVolume, preferences.SoundVolume, preferences.HapticsEnabled, preferences.Locale, preferences.HasLocaleSet);
    }

    private void Start()
    {
        _game = new GameApp(new EngineApp(new HeadlessHost(54, 96)), _folder);
        ServiceLocator.Sound.Init();
    }

    private void End()
    {
        _game.Dispose();
        _game.Engine!.Dispose();
    }
}
