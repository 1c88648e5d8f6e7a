/*
 * Runs the home screen in a simulated game and checks which carousel card is in front, and whether
 * the new match button offers a chest. Each test first sets up the player's state, then taps or
 * changes that state, and lets the game run for a moment before it asserts, because the screen
 * needs time to react. Changes to the player's state go through Do.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>The feature cards on the home screen, with many features unlocked.</summary>
public sealed class LobbyCardsTest
{
    [Fact]
    public void A_card_with_a_prize_moves_to_the_front_and_a_card_chosen_by_the_player_stays_there()
    {
        // The third day of an achievement season.
        using var game = new StartedGame(time: new Calendar(new(2027, 12, 23, 12, 0, 0, TimeSpan.Zero)));
        game.StartAtHome(matches: 50);
        game.Do(() =>
        {
            var season = ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement()!.EntityTemplate.EntityTemplateId;
            // A score in the active season is what gives its card a prize to collect.
            GameState.Player.AchievementStates[season] = new() { Score = 10 };
            LobbyScreenView.GoTo("achievements");
        });
        game.Run(1);
        game.PressBack();
        game.Tap("HomeTabButton");
        game.Run(0.5);
        var cards = game.Find<LobbyCarouselView>();
        Assert.Equal(SeasonalAchievementsFeature.Card, Front());

        game.TurnCardsTo(PiggyBankFeature.Card);
        // Forces the match list to refresh after the player's choice. The season's card still has
        // its prize, but mustn't take the front again.
        game.Do(() => game.Find<LobbyScrollerView>().SetMatchesDirty());
        game.Run(0.5);
        Assert.Equal(PiggyBankFeature.Card, Front());

        // The arrows are only shown while the mouse is over the cards.
        Assert.Null(game.Find("NextCard"));
        game.PointAt(cards.SceneObject);
        game.Tap("NextCard");
        game.Run(1);
        Assert.Equal(DailyTasksFeature.Card, Front());
        game.Tap("PreviousCard");
        game.Run(1);
        Assert.Equal(PiggyBankFeature.Card, Front());
        // The first dot stands for the first requested card type, whichever card was in front
        // before.
        game.Tap(game.FindAll<CarouselDot>().First().SceneObject);
        game.Run(1);
        Assert.Equal(LobbyCarouselView.GetRequestedListItemTypes()[0], Front());
        Assert.Empty(game.Errors);

        CarouselItemType Front() => cards.InFront!.Card!;
    }

    [Fact]
    public void Repeated_visits_to_the_home_screen_bring_each_playable_card_to_the_front()
    {
        using var game = new ScreenGame();
        game.Open(LobbyScenes.SixtyMatches);
        HashSet<string> met = [];
        game.Do(() => GameState.Player.AchievementStates.Clear());
        // Only cards that a feature declares as open and that the carousel also requests are
        // expected. They are compared by type name.
        var wanted = game.Do(() => GameFeatures.Cards.SelectMany(feature => feature.CardItems).Where(item => item.News == CardNews.Open).Select(item => item.Card!.Name)
            .Intersect(LobbyCarouselView.GetRequestedListItemTypes().Select(card => card.Name)).ToHashSet());
        // There are exactly as many visits as wanted cards, so the sets can only match if no visit
        // repeats a card.
        for (int visit = 0; visit < wanted.Count; visit++)
        {
            game.Tap("CosmeticsTabButton");
            game.Tap("HomeTabButton");
            game.Run(0.5);
            met.Add(game.Find<LobbyCarouselView>().InFront!.Card!.Name);
        }

        Assert.True(wanted.Count > 3, "There are hardly any cards");
        Assert.Equal(wanted.Order(), met.Order());
    }

    [Fact]
    public void The_new_match_button_shows_a_chest_again_after_midnight()
    {
        using var game = new ScreenGame();
        game.Open(LobbyScenes.SixtyMatches);
        game.Do(FeatureBarTest.OpenAllChestsOfToday);
        game.Run(2);
        Assert.Null(game.Find("MatchForChest"));
        // Moves the stored day back instead of the clock forward, so the opened chests belong to
        // an earlier day.
        game.Do(() => GameState.Player.TurnProgressChestState.CurrentDayIndex -= 2);
        game.Run(2);
        Assert.NotNull(game.Find("MatchForChest"));
    }
}
