namespace Studio.Game;

/// <summary>The prize of a journey that is over: it comes by itself, before the next boss takes its place.</summary>
internal sealed class DuelJourneyPrize(DuelJourneyManager manager) : PrizeDesk
{
    public override int Count => manager.Journey is { HasEnded: true } journey && manager.IsPrizeDue(journey) ? 1 : 0;

    protected override async Task<bool> HandOutNext(Func<bool> isPlayerHere)
    {
        await manager.ClaimPrize();
        return true;
    }
}
