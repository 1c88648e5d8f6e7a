/*
 * Opens the gallery's scene of the home screen variant in a ScreenGame of its own for each test.
 * One test scrolls past the matches to the feature cards, the other compares the tabs, then
 * fulfils a daily goal by command and claims it by tap.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>The variant of the home screen that an experiment enables for some players.</summary>
public sealed class HomeVariantTest
{
    [Fact]
    public void Feature_cards_appear_below_the_matches_when_there_are_three_matches()
    {
        using var game = new ScreenGame();
        game.Open(LobbyScenes.SixtyMatchesVariant);
        game.Run(1);
        Assert.Equal(3, game.FindAll<LobbyMatchCellView>().Count);
        // The list recycles its rows, so cards further down may not exist before it has scrolled
        // to them.
        game.Do(() => game.Find<LobbyScrollerView>().GetComponent<Studio.Engine.RecyclingList>()!.JumpTo(4));
        game.Run(0.5);
        Assert.NotEmpty(game.FindAll<LobbyCarouselView>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Goals_can_be_claimed_on_the_home_screen_and_the_shop_tab_replaces_the_events_tab()
    {
        using var game = new ScreenGame();
        game.Open(LobbyScenes.SixtyMatchesVariant);
        game.Run(1);
        var lobby = game.Find<LobbyScreenView>();
        Assert.Equal((true, false), (lobby.ShopTabButton!.SceneObject.ActiveSelf, lobby.EventsTabButton!.SceneObject.ActiveSelf));

        var goal = game.Find<AchievementUIDailyContainer>().DailyUis[0].Achievement;
        // Scores the whole target at once, so one command makes the goal claimable. The screen is
        // then shown again to pick up the change.
        game.Do(() => ScoreAchievementCommand.Create(goal.EntityTemplateId, AchievementsManager.Of(goal).CurrentGoalScore).Enqueue());
        game.Do(() => lobby.OnShowing(back: true));
        game.Run(1);
        game.Tap("ClaimButton", times: 2);
        game.Run(3);
        Assert.True(game.Do(() => AchievementsManager.Of(goal).IsComplete));
        Assert.Empty(game.Errors);
    }
}
