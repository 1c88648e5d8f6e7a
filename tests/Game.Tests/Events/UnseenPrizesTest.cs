/*
 * Checks that two kept prizes of the same event, one granted while it ran and one after its end,
 * are shown one after the other.
 */
namespace Studio.Game.Tests;

public sealed class UnseenPrizesTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_prize_granted_during_an_event_is_shown_separately_from_the_final_prize()
    {
        _game.StartAtHome(matches: 42);
        long ended = (long)GameTime.Now.AddDays(-3).ToUnixTime();
        _game.Do(() => KeepPrizeCommand.Create(Show(endedOn: 0, gems: 3)).Enqueue().WrapErrors());
        _game.Do(() => KeepPrizeCommand.Create(Show(ended, gems: 5)).Enqueue().WrapErrors());
        _game.Do(() => ServiceLocator.Events.Unseen.HandOut(() => true).WrapErrors());
        _game.Meet<EventsOverDialog>();
        _game.Tap("OpenButton");
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog, 20, "There is no chest");
        // Closes the first chest step by step. The limit of 20 rounds lets a stuck dialog fail at
        // the assertion below instead of looping forever.
        for (int i = 0; i < 20 && GameState.Player.UnseenPrizes.Count > 1; i++)
        {
            _game.Run(1);
            _game.PressBack();
        }

        Assert.Equal(0, Assert.Single(GameState.Player.UnseenPrizes).EndedOn);
        _game.Meet<EventChestOverlayDialog>();
    }

    /// <summary>
    /// Both prizes share event 77, so only EndedOn tells them apart: 0 means granted during the
    /// event.
    /// </summary>
    private static PaidPrize Show(long endedOn, int gems) =>
        new() { EventId = 77, EventIcon = "icons/trophy", EventName = "Week", Chest = "wood", EndedOn = endedOn, Grants = { Grant.OfResource(KnownETs.Gems, gems) } };
}
