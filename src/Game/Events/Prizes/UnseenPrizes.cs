namespace Studio.Game;

/// <summary>Prizes that the player has got and not seen, because he had gone on to play, or the game had ended.</summary>
public sealed class UnseenPrizes : PrizeDesk
{
    private static IList<PaidPrize> All => GameState.Player.UnseenPrizes;

    public override int Count => All.Count;

    /// <summary>Pays a prize. In the same moment it is noted that the player is still to see it.</summary>
    /// <param name="shown">How it is shown; null for what nobody has to see.</param>
    /// <param name="pay">Enqueues commands, and gives what the player gets.</param>
    public static Task Pay(PaidPrize? shown, Func<Task<IReadOnlyList<Grant>>> pay) => ServiceLocator.SimulationManager.SaveTogether(async () =>
    {
        var given = await pay();
        if (shown is not null && given.Count > 0)
        {
            await KeepPrizeCommand.Create(new(shown) { Grants = { given } }).Enqueue();
        }
    });

    protected override async Task<bool> HandOutNext(Func<bool> isPlayerHere)
    {
        var next = All[0];
        return await EventChestOverlayDialog.Display(next) && (await KeepPrizeCommand.CreateSeen(next.EventId).Enqueue()).Successful;
    }
}
