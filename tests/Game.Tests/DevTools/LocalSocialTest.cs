/*
 * Drives a started game through the developer dialog for social services. Choose saves an address,
 * or goes back to the default, and waits until a new MainGame replaces the old one. ComeHome then
 * waits for that new game to load, so the checks of the static managers come after both calls.
 */
namespace Studio.Game.Tests;

/// <summary>A developer switches to another social service and back.</summary>
public sealed class LocalSocialTest : IDisposable
{
    private readonly StartedGame _game = new(isForDevelopers: true);

    public LocalSocialTest() => _game.StartAtHome(matches: 42);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_developer_can_switch_to_another_social_service_and_back()
    {
        long id = GameState.Player.Id;

        // The same service with a different address.
        Choose(new Uri(_game.Game.Settings.ServiceAddress).Authority);
        ComeHome();
        Assert.Equal((true, id, 0), (SocialManager.UseLocalSocial, ServiceLocator.Social.Profiles.Me?.PlayerId, _game.Errors.Count(IsFault)));

        Choose(address: null);
        ComeHome();
        Assert.Equal((false, id, 0), (SocialManager.UseLocalSocial, ServiceLocator.Social.Profiles.Me?.PlayerId, _game.Errors.Count(IsFault)));
    }

    [Fact]
    public void The_game_returns_to_its_own_social_service_if_the_entered_one_does_not_respond()
    {
        // Nothing is expected to answer here, so the new game panics instead of loading. ButtonGO
        // starts it again, and the choice of the other service must be gone by then.
        Choose("127.0.0.3:9");
        _game.WaitUntil(() => MainGame.Instance.IsPanicked, 60, "The game has started without the service");
        _game.Tap("ButtonGO");
        _game.WaitUntil(() => !MainGame.Instance.IsPanicked, 20, "The game doesn't start anew");
        ComeHome();
        Assert.False(SocialManager.UseLocalSocial);
    }

    /// <summary>
    /// A switch restarts the game on purpose, and the message about that lands among the errors, so
    /// it is left out of the count.
    /// </summary>
    private static bool IsFault(string error) => !error.Contains("Restarting game", StringComparison.Ordinal);

    /// <summary>Enters an address, or switches back to the game's own service if it is null.</summary>
    private void Choose(string? address)
    {
        // A restart is recognised by a different object in MainGame.Instance, so the old one has
        // to be remembered before saving.
        var before = MainGame.Instance;
        _game.Open(LocalSocialDialog.Display);
        if (address is not null)
        {
            _game.Find<LocalSocialDialog>().InputField.Text = "";
            _game.Type("InputField", address);
        }

        // The same button switches in both directions, so a null address leads back only if the
        // other service is in use.
        _game.Tap("ToggleButton");
        _game.Tap("SaveButton");
        _game.WaitUntil(() => MainGame.Instance != before, 20, "The game doesn't start anew");
    }

    private void ComeHome()
    {
        _game.WaitForLoad();
        _game.GoHome();
    }
}
