/*
 * Tests when DeepLinkManager acts on links that the system opens through AppLinks. A link waits in
 * AppLinks while no manager is active or the game restarts, and Activate handles it later and
 * returns whether there was one. With an active manager, Open takes effect at once. The results
 * are read from GameState and from the log.
 */
namespace Studio.Game.Tests;

public sealed class DeepLinkManagerTest : IDisposable
{
    /// <summary>
    /// The escaped %2B must arrive as a plus sign in the token.
    /// </summary>
    private const string Reset = "zomper://open?AppAction=ConfirmResetPassword&token=a%2Bb&hash=secret";
    private readonly GameApp _app = new();
    private readonly LogLines _log;

    public DeepLinkManagerTest() => _log = new LogLines(_app);

    /// <summary>
    /// Belongs to the current game and not to a manager, which is why a waiting link outlives the
    /// manager.
    /// </summary>
    private static AppLinks Links => GameApp.Current.Services.Own<AppLinks>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public async Task A_deep_link_opened_before_startup_is_handled_after_the_player_has_loaded()
    {
        Links.Open(Reset);
        var manager = Start();
        // Init alone must not handle the link, as the player hasn't loaded yet.
        Assert.False(GameState.GoToResetPassword);
        Assert.True(await manager.Activate());
        Assert.Equal((true, "a+b", "secret"), (GameState.GoToResetPassword, GameState.ResetPasswordToken, GameState.ResetPasswordHash));
        Assert.DoesNotContain("secret", string.Concat(_log));
    }

    [Fact]
    public async Task A_deep_link_opened_during_a_restart_is_handled_once_afterwards()
    {
        var old = Start();
        await old.Activate();
        GameState.IsRestarting = true;
        Links.Open(Reset);
        Assert.False(GameState.GoToResetPassword);
        GameState.IsRestarting = false;
        // The old manager leaves before its successor starts, so that only one of them handles the
        // link.
        old.ShutDown();

        Assert.True(await Start().Activate());
        Assert.True(GameState.GoToResetPassword);
        // The link was used up by the activation before, so another manager finds nothing.
        Assert.False(await Start().Activate());
    }

    /// <summary>
    /// Unknown links are dropped silently. A password reset that lacks its token or its hash logs
    /// one error, and neither value may be stored.
    /// </summary>
    [Theory]
    [InlineData("zomper://open", 0)]
    [InlineData("nonsense", 0)]
    [InlineData("zomper://open?AppAction=InvitedByPlayer", 0)]
    [InlineData("zomper://open?AppAction=ConfirmResetPassword&hash=x", 1)]
    [InlineData("zomper://open?AppAction=ConfirmResetPassword&token=x", 1)]
    public async Task Unknown_or_incomplete_deep_links_are_ignored(string link, int errors)
    {
        await Start().Activate();
        Links.Open(link);
        Assert.Equal((false, "", errors), (GameState.GoToResetPassword, GameState.ResetPasswordToken, _log.Errors.Count()));
    }

    private static DeepLinkManager Start()
    {
        var manager = new DeepLinkManager();
        manager.Init();
        return manager;
    }
}
