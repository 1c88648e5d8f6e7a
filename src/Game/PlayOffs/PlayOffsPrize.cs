namespace Studio.Game;

/// <summary>The prize of a champion who has left the bracket without claiming it.</summary>
internal sealed class PlayOffsPrize(PlayOffsManager manager) : PrizeDesk
{
    public override int Count => manager is { CanClaimRewards: true, IsForceCloseExpired: true } ? 1 : 0;

    public override int Ended => Count;

    /// <summary>The player may have left before seeing the victory, so a finished match is counted first.</summary>
    public override Task Look() => manager.IsForceCloseExpired ? ServiceLocator.Zomper.CountIfOver(PlayOffsManager.PlayOffsMatchId) : Task.CompletedTask;

    protected override Task PayAllEnded() => Count > 0 ? manager.CloseRun() : Task.CompletedTask;

    protected override async Task<bool> HandOutNext(Func<bool> isPlayerHere)
    {
        await PayAllEnded();
        await ServiceLocator.Events.Unseen.HandOut(isPlayerHere);
        return true;
    }
}
