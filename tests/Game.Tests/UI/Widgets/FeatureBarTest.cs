using Studio.Gallery;

namespace Studio.Game.Tests;

public class FeatureBarTest
{
    [Fact]
    public void A_full_bar_has_one_button_a_place_and_does_without_what_stands_elsewhere_until_something_waits_there()
    {
        using var game = new ScreenGame();
        game.Open(LobbyScenes.SixtyMatches);
        game.Run(2);
        Assert.Equal([nameof(DailyBonusHUDButton), nameof(TempleHudButton), nameof(TeamHUDButton), nameof(DailyLeaderboardHudView)], Shown());

        game.Do(() =>
        {
            GameState.Player.GrantResource(KnownETs.ResourceTemplePickaxe, -TempleManager.Pickaxes, GameTime.Now, new GrantContext(GrantContextType.Admin));
            GameState.Player.PlayerStats.GamesPlayed = 20;
        });
        game.Run(1);
        Assert.DoesNotContain(nameof(TempleHudButton), Shown());

        List<string> Shown() => [.. game.FindAll<FeatureBarButton>().Select(button => button.GetType().Name)];
    }

    internal static void OpenAllChestsOfToday() => GameState.Player.TurnProgressChestState = new()
    {
        CurrentDayIndex = TurnProgressChestManager.GetCurrentDailyIndex(GameTime.NowLocal),
        CurrentChestIndex = TurnProgressChestManager.TurnProgressChestComponent.Tuning.Count - 1,
    };
}
