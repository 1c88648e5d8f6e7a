using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

public sealed class MatchEndSequenceTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost(108, 192)) { Random = new Random(1) };
    private SampleGame? _game;

    private GameScreenView Screen => _app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<GameScreenView>()).Single();

    private MatchEndSequence End => Screen.MatchEndSequence;

    private static int Gems => GameState.Player.GetResourceValue(KnownETs.Coins, GameTime.Now, includeExpiring: true);

    public void Dispose()
    {
        _game?.Dispose();
        _app.Dispose();
    }

    [Fact]
    public void Impatient_taps_take_the_rewards_once_and_lead_on()
    {
        Open("Won");
        int gems = Gems;
        for (int i = 0; i < 60; i++)
        {
            Tap("CollectButton");
            _app.RunFor(0.1);
        }

        Assert.True(End.ButtonsContainer.SceneObject.ActiveInHierarchy);
        Assert.Equal((gems, gems), (Gems, End.GemsWidget.CurrentRenderedAmount));
        Assert.Empty(_app.Log.Errors);
    }

    [Fact]
    public void A_whole_video_doubles_the_rewards_once()
    {
        Open("Double");
        _app.RunFor(2.5);
        int gems = Gems;
        foreach (string[] buttons in new string[][] { ["DoubleButton", "PlainCollectButton"], ["SkipButton"], ["DoubleButton", "DoubleButton"] })
        {
            Array.ForEach(buttons, Tap);
            _app.RunFor(1);
            Assert.Equal((gems, false), (Gems, End.ButtonsContainer.SceneObject.ActiveSelf));
        }

        _app.RunFor(VideoAdvertDialog.Seconds);
        Tap("RewardButton");
        _app.RunFor(6);

        Assert.Equal((gems + 3, gems + 3), (Gems, End.GemsWidget.CurrentRenderedAmount));
        Assert.True(End.ButtonsContainer.SceneObject.ActiveInHierarchy);
        Assert.Empty(_app.Log.Errors);
    }

    [Fact]
    public void Who_leaves_before_the_rewards_has_them_and_finds_only_the_ways_on()
    {
        Open("Won");
        _app.RunFor(2.5);
        int gems = Gems;
        Assert.True(End.RewardsContainer.SceneObject.ActiveInHierarchy);
        Assert.Equal(gems - 3, End.GemsWidget.CurrentRenderedAmount);
        Assert.True(Screen.OnEscapePressed());
        _app.Do(async () =>
        {
            Screen.OnHidding(back: true);
            await Screen.Setup(new GameScreenView.Args(GameState.Player.LocalMatches.Keys.Single(), false));
            Screen.OnShowing(back: false);
            Screen.OnShown(back: false);
        });
        _app.RunFor(2.5);
        Assert.Equal((false, true), (End.RewardsContainer.SceneObject.ActiveSelf, End.ButtonsContainer.SceneObject.ActiveSelf));
        Assert.Equal((gems, gems), (Gems, End.GemsWidget.CurrentRenderedAmount));
        Assert.Empty(_app.Log.Errors);
    }

    [Fact]
    public void A_new_level_is_celebrated_and_brings_its_rewards_before_the_ways_on()
    {
        Open("LevelUp");
        _app.RunFor(7);
        int gems = Gems;
        var level = GameState.Player.LevelState[LevelManager.PlayerLevelConfig];
        Assert.Equal((2, 1, false), (level.LevelIndex, level.SeenLevelIndex, End.ButtonsContainer.SceneObject.ActiveSelf));
        Tap("ClaimButton");
        Tap("ClaimButton");
        _app.RunFor(3);
        Assert.Equal((gems + 5, 2, true), (Gems, level.SeenLevelIndex, End.ButtonsContainer.SceneObject.ActiveSelf));
        Assert.Empty(level.UnseenGrants);
        Assert.Empty(_app.Log.Errors);
    }

    private void Open(string scene) => _game = SceneCatalog.Open(_app, SceneCatalog.All.Single(each => each.FullName == "MatchEnd." + scene), "en-US");

    /// <summary>Touches the place of a part, whatever is there.</summary>
    private void Tap(string name)
    {
        if (_app.Scene.Roots.SelectMany(root => root.Subtree(false)).LastOrDefault(node => node.Name == name) is { } part)
        {
            var corners = part.Transform.WorldCorners();
            var (scale, origin) = _app.View;
            var place = new System.Numerics.Vector2(origin.X + (corners[0].X + corners[2].X) / 2 * scale, origin.Y - (corners[0].Y + corners[2].Y) / 2 * scale);
            var host = (HeadlessHost)_app.Host;
            host.Post(new HostEvent(HostEventKind.PointerDown, 1, place));
            host.Post(new HostEvent(HostEventKind.PointerUp, 1, place));
        }
    }
}
