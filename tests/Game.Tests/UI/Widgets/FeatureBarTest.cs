using Studio.Gallery;

namespace Studio.Game.Tests;

public class FeatureBarTest
{
    [Fact]
    public void A_full_bar_does_without_what_has_a_tab_until_there_is_room()
    {
        using var game = new ScreenGame();
        game.Open(LobbyScenes.SixtyMatches);
        game.Run(2);
        var shown = game.FindAll<FeatureBarButton>();
        int places = shown.Count;
        Assert.DoesNotContain(shown, button => button.HasTab);

        game.Do(OpenAllChestsOfToday);
        game.Run(1);
        shown = game.FindAll<FeatureBarButton>();
        Assert.Equal(places, shown.Count);
        Assert.Single(shown, button => button.HasTab);
    }

    /// <summary>The button of the chests leaves the bar.</summary>
    internal static void OpenAllChestsOfToday() => GameState.Player.TurnProgressChestState = new()
    {
        CurrentDayIndex = TurnProgressChestManager.GetCurrentDailyIndex(GameTime.NowLocal),
        CurrentChestIndex = TurnProgressChestManager.TurnProgressChestComponent.Tuning.Count - 1,
    };
}
