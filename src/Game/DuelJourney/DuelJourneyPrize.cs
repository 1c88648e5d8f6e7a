namespace Studio.Game;

/// <summary>
/// Hands out the prize of a journey that has ended, before the next one replaces it. Also shows the celebration of a new boss if the player quit
/// before it.
/// </summary>
internal sealed class DuelJourneyPrize(DuelJourneyManager manager) : PrizeDesk
{
    public override int Count => IsPrizeDue ? IsOver ? 1 : 0 : DuelJourneyManager.NewBoss is not null ? 1 : 0;

    public override int Ended => IsPrizeDue && IsOver ? 1 : 0;

    private bool IsPrizeDue => manager.Journey is { } journey && manager.IsPrizeDue(journey);

    private bool IsOver => manager.Journey is { HasEnded: true };

    protected override Task PayAllEnded() => Ended > 0 ? manager.PayPrize(manager.Journey!) : Task.CompletedTask;

    protected override async Task<bool> HandOutNext(Func<bool> isPlayerHere)
    {
        await (IsPrizeDue ? manager.ClaimPrize() : manager.CelebrateNewBoss());
        return true;
    }
}
