/*
 * Checks the buttons of the home screen's feature bar, and that several offers can be viewed from
 * there one after the other. Each test opens a lobby scene of the gallery in its own ScreenGame.
 * The offer tests repeat a round of tapping a button, noting what was opened and going back,
 * because viewing one offer makes room for the next.
 */
using Google.Protobuf.WellKnownTypes;
using Studio.Gallery;

namespace Studio.Game.Tests;

public class FeatureBarTest
{
    [Fact]
    public void The_feature_bar_shows_its_buttons_in_order_and_the_temple_has_no_lobby_card()
    {
        using var game = new ScreenGame();
        game.Open(LobbyScenes.SixtyMatches);
        game.Run(2);
        // Compares the whole sequence, so a missing, additional or misplaced button fails.
        Assert.Equal(
            [nameof(GiftsHUDButton), nameof(TempleHudButton), nameof(ZomperSeasonsPill), nameof(TeamHUDButton), nameof(DailyLeaderboardHudView)],
            game.FindAll<FeatureBarButton>().Select(button => button.GetType().Name));
        var cards = game.Do(LobbyCarouselView.GetRequestedListItemTypes);
        Assert.DoesNotContain(TempleFeature.Card, cards);
        Assert.Contains(ZomperSeasonsFeature.Card, cards);
    }

    /// <summary>The player opens the offers, but doesn't buy anything.</summary>
    [Theory]
    [InlineData("OfferButton", "NoAds")]
    public void Viewing_an_offer_makes_room_for_the_next_one_on_the_home_screen(params string[] wanted)
    {
        using var game = new ScreenGame();
        game.Open(LobbyScenes.SixtyMatchesWithOffers);
        HashSet<string> met = [];
        for (int i = 0; i < 6; i++)
        {
            game.Run(1);
            // The order of the names is a priority: "NoAds" is tapped only when "OfferButton"
            // can't be reached. First throws if neither can.
            string button = wanted.First(game.CanReach);
            met.Add(button);
            game.Tap(button);
            game.Run(1);
            Assert.NotNull(game.Top);
            game.PressBack();
        }

        Assert.Superset(wanted.ToHashSet(), met);
        Assert.Empty(game.Errors);
    }

    /// <summary>This many offers are active at the same time around New Year.</summary>
    [Fact]
    public void All_five_active_offers_can_be_opened_from_the_home_screen()
    {
        using var game = new ScreenGame();
        game.Open(LobbyScenes.SixtyMatchesWithOffers);
        int[] running = game.Do(() =>
        {
            int[] offers = [.. new[] { "first", "winter", "weekend", "three", "secondary_offer_01" }.Select(name => ET.IdOf("e_lto_" + name))];
            foreach (int etid in offers)
            {
                GameState.Player.LtoState[etid] = new() { EntityTemplateId = etid, ExpiresOn = Timestamp.FromDateTime(GameTime.Now.AddDays(1)) };
            }

            // Raised once, after all five states are stored, so that its listeners find the
            // complete set.
            StartLTOModelEvent.Raise(GameState.Player);
            return offers;
        });
        HashSet<int> met = [];
        // Eight rounds for five offers leave three for repeated offers or other dialogs.
        for (int i = 0; i < 8; i++)
        {
            game.Run(1);
            game.Tap(game.CanReach("OfferButton") ? "OfferButton" : "NoAds");
            game.Run(1);
            // A dialog of another kind, or none, counts as 0. That does no harm, since Superset
            // allows additional values in the second set.
            met.Add((game.Top?.BaseParameters as LTOPromptDialogParams)?.EntityTemplateId ?? 0);
            game.PressBack();
        }

        Assert.Superset(running.ToHashSet(), met);
    }

    /// <summary>
    /// Replaces the whole chest state by one that stands at the last chest of the current local
    /// day. The index counts from zero, so four tuning entries would give 3.
    /// </summary>
    internal static void OpenAllChestsOfToday() => GameState.Player.TurnProgressChestState = new()
    {
        CurrentDayIndex = TurnProgressChestManager.GetCurrentDailyIndex(GameTime.NowLocal),
        CurrentChestIndex = TurnProgressChestManager.TurnProgressChestComponent.Tuning.Count - 1,
    };
}
