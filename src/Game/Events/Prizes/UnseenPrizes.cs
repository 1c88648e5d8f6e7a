namespace Studio.Game;

/// <summary>
/// Prizes that were granted, but that the player hasn't seen because they had continued to play or closed the game. If several events have ended,
/// they are shown on one page with one chest.
/// </summary>
public sealed class UnseenPrizes : PrizeDesk
{
    /// <summary>After this time, players no longer know which day a result is from.</summary>
    private const int SecondsToRemember = 86_400;

    private static readonly string[] _chests = ["wood", "silver", "gold", "royal"];

    public override int Count => All.Count;

    public override int Ended => AllEnded.Count;

    private static IList<PaidPrize> All => GameState.Player.UnseenPrizes;

    private static List<PaidPrize> AllEnded => [.. All.Where(prize => prize.EndedOn > 0).OrderByDescending(prize => prize.EndedOn)];

    /// <summary>Returns whether an event ended so long ago that its date must be shown.</summary>
    public static bool IsLongAgo(long endedOn) => GameTime.Now.ToUnixTime() - endedOn > SecondsToRemember;

    /// <summary>Grants a prize. In the same batch, stores that the player must still see it.</summary>
    /// <param name="shown">How the prize is shown. Null if the player needn't see it.</param>
    /// <param name="pay">Enqueues the commands and returns the granted rewards.</param>
    /// <param name="isAlwaysTold">Also tells the player about the event if nothing was won.</param>
    public static Task Pay(PaidPrize? shown, Func<Task<IReadOnlyList<Grant>>> pay, bool isAlwaysTold = false) => ServiceLocator.SimulationManager.SaveTogether(async () =>
    {
        var given = await pay();
        if (shown is not null && (given.Count > 0 || isAlwaysTold))
        {
            await KeepPrizeCommand.Create(new(shown) { Grants = { given } }).Enqueue();
        }
    });

    protected override async Task<bool> HandOutNext(Func<bool> isPlayerHere)
    {
        var ended = AllEnded;
        if (ended.Count > 1 || ended.Exists(prize => prize.Grants.Count == 0 || IsLongAgo(prize.EndedOn)))
        {
            return await TellTogether(ended);
        }

        var next = All[0];
        return await EventChestOverlayDialog.Display(next) && await MarkSeen([next]);
    }

    private static async Task<bool> TellTogether(List<PaidPrize> ended)
    {
        var won = RewardLineItem.AddUp(ended.SelectMany(prize => prize.Grants));
        if (!await EventsOverDialog.Display(ended))
        {
            return false;
        }

        return (won.Count == 0 || await ChestOverlayDialog.Display(FindChest(ended), won, systemDialog: false, opensAtOnce: true)) && await MarkSeen(ended);
    }

    /// <summary>Returns the best of the chests. It is shown for all prizes together.</summary>
    internal static string FindChest(IEnumerable<PaidPrize> prizes) => _chests[Math.Max(0, prizes.Max(prize => Array.IndexOf(_chests, prize.Chest)))];

    private static async Task<bool> MarkSeen(IEnumerable<PaidPrize> prizes) =>
        Array.TrueForAll([.. await PlayerCommand.EnqueueTogether([.. prizes.Select(prize => KeepPrizeCommand.CreateSeen(prize.EventId, prize.EndedOn))])], result => result.Successful);
}
