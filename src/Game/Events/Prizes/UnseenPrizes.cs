namespace Studio.Game;

/// <summary>
/// Prizes that the player has got and not seen, because he had gone on to play, or the game had ended. Several events that have ended are told on
/// one page, with one chest.
/// </summary>
public sealed class UnseenPrizes : PrizeDesk
{
    /// <summary>Later than that nobody knows any more which day is over.</summary>
    private const int SecondsToRemember = 86_400;

    private static readonly string[] _chests = ["wood", "silver", "gold", "royal"];

    public override int Count => All.Count;

    public override int Ended => AllEnded.Count;

    private static IList<PaidPrize> All => GameState.Player.UnseenPrizes;

    private static List<PaidPrize> AllEnded => [.. All.Where(prize => prize.EndedOn > 0).OrderByDescending(prize => prize.EndedOn)];

    /// <summary>Whoever hears of it now has to be told when it was.</summary>
    public static bool IsLongAgo(long endedOn) => GameTime.Now.ToUnixTime() - endedOn > SecondsToRemember;

    /// <summary>Pays a prize. In the same moment it is noted that the player is still to see it.</summary>
    /// <param name="shown">How it is shown; null for what nobody has to see.</param>
    /// <param name="pay">Enqueues commands, and gives what the player gets.</param>
    /// <param name="isAlwaysTold">The player is told of it also when it has won nothing.</param>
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

    /// <summary>The best chest among them holds all.</summary>
    internal static string FindChest(IEnumerable<PaidPrize> prizes) => _chests[Math.Max(0, prizes.Max(prize => Array.IndexOf(_chests, prize.Chest)))];

    private static async Task<bool> MarkSeen(IEnumerable<PaidPrize> prizes) =>
        Array.TrueForAll([.. await PlayerCommand.EnqueueTogether([.. prizes.Select(prize => KeepPrizeCommand.CreateSeen(prize.EventId, prize.EndedOn))])], result => result.Successful);
}
