namespace Studio.Game;

/// <summary>
/// Manages the piggy bank, which collects some gems with every match. Once it contains enough, the player can pay to open it. There are three banks
/// of increasing size, which follow each other in a cycle.
/// </summary>
public sealed partial class PiggyBankManager
{
    internal const string PurchaseCounter = "piggy_bank";
    private const int Tiers = 3;
    private static readonly Logger _log = Logger.For<PiggyBankManager>();

    public bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeaturePiggyBank);

    /// <summary>True if the bank is full.</summary>
    public bool IsFull => GetComponent() is { } bank && GetState()!.Amount >= bank.FillAmount;

    /// <summary>True if the bank contains enough to be bought.</summary>
    public bool CanPurchase => GetComponent() is { } bank && GetState()!.Amount >= bank.PurchaseAmount;

    /// <summary>The number of gems that the player would receive. It is limited to the bank's capacity, although more may have been added.</summary>
    public int Content => GetComponent() is { } bank ? Math.Min(GetState()!.Amount, bank.FillAmount) : 0;

    public void Init() => _log.Info($"Amount in the piggy bank: {GameState.Player.PiggyBankState?.Amount ?? 0}");

    /// <summary>
    /// Returns the type of the bank, from 1 to 3. Each purchase activates the next one, and after the last it starts again with the first.
    /// </summary>
    public int GetTier() => GameState.Player.GetCounterValue(PurchaseCounter) + 1;

    /// <summary>
    /// Returns the state of the bank, or null if there is none for the player. Only commands pass a player; a new state is then saved in the player
    /// record.
    /// </summary>
    public PiggyBankState? GetState(Player? player = null)
    {
        if ((player ?? GameState.Player).PiggyBankState is { } state)
        {
            return state;
        }

        state = GetEntityTemplate() is { } bank ? new PiggyBankState { Etid = bank.EntityTemplateId } : null;
        if (player is not null)
        {
            player.PiggyBankState = state;
        }

        return state;
    }

    /// <summary>Returns the bank that the player would fill next.</summary>
    public EntityTemplate? GetEntityTemplate() => GameState.Player.GetEntityTemplatesByTag(EntityTag.PiggyBank, includeAbstract: false)
        .Find(et => ServiceLocator.Requirements.CheckRequirements(et.Components.PiggyBank.Requirements, GameState.Player, GameTime.Now));

    public PiggyBankComponent? GetComponent() => GetState() is { } state ? ET.Get(state.Etid)?.Components?.PiggyBank : null;

    /// <summary>Adds gems to the bank. If the amount is 0, the default amount is added.</summary>
    public async Task Fill(int amount) => await FillPiggyBankCommand.Create(amount == 0 ? GetComponent()?.AmountPerFill ?? 0 : amount).Enqueue();

    /// <summary>Adds gems for a completed classic match.</summary>
    public async Task PayForMatch(Match match, MatchEndSummary summary)
    {
        if (match.IsClassicMatch && !match.HasGivenUp && IsUnlocked && GetComponent() is { } bank)
        {
            await Fill(0);
            var end = summary.Brought;
            (end.PiggyBankGems, end.PiggyBankAmount, end.PiggyBankCapacity) = (bank.AmountPerFill, GetState()!.Amount, bank.FillAmount);
        }
    }

    /// <summary>Restarts the cooldown of the reminder.</summary>
    public async Task ResetPurchaseReminder() => await ResetPiggyBankReminderCommand.Create().Enqueue();
}
