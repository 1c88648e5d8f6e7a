namespace Studio.Game;

/// <summary>
/// The piggy bank that swallows some gems with every match. Once it holds enough it can be bought open; the next one takes more. There
/// are three, one after the other and around again.
/// </summary>
public sealed partial class PiggyBankManager
{
    internal const string PurchaseCounter = "piggy_bank";
    private const int Tiers = 3;
    private static readonly Logger _log = Logger.For<PiggyBankManager>();

    public bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeaturePiggyBank);

    /// <summary>The bank is full.</summary>
    public bool IsFull => GetComponent() is { } bank && GetState()!.Amount >= bank.FillAmount;

    /// <summary>The piggy bank holds enough to be bought.</summary>
    public bool CanPurchase => GetComponent() is { } bank && GetState()!.Amount >= bank.PurchaseAmount;

    /// <summary>What the player would get out of it: it swallows more than it gives.</summary>
    public int Content => GetComponent() is { } bank ? Math.Min(GetState()!.Amount, bank.FillAmount) : 0;

    public void Init() => _log.Info($"The piggy bank holds {GameState.Player.PiggyBankState?.Amount ?? 0}");

    /// <summary>The kind of the bank from 1 to 3. Each purchase brings the next one, and after the last the first.</summary>
    public int GetTier() => GameState.Player.GetCounterValue(PurchaseCounter) + 1;

    /// <summary>
    /// What is in the bank; null when there is none for the player. Only commands name a player, whose record then keeps the new state.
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

    /// <summary>The bank that the player would fill next.</summary>
    public EntityTemplate? GetEntityTemplate() => GameState.Player.GetEntityTemplatesByTag(EntityTag.PiggyBank, includeAbstract: false)
        .Find(et => ServiceLocator.Requirements.CheckRequirements(et.Components.PiggyBank.Requirements, GameState.Player, GameTime.Now));

    public PiggyBankComponent? GetComponent() => GetState() is { } state ? ET.Get(state.Etid)?.Components?.PiggyBank : null;

    /// <summary>Puts something in; 0 for as much as usual.</summary>
    public async Task Fill(int amount) => await FillPiggyBankCommand.Create(amount == 0 ? GetComponent()?.AmountPerFill ?? 0 : amount).Enqueue();

    /// <summary>An ordinary match that the player has played to its end brings some gems.</summary>
    public async Task PayForMatch(Match match, MatchEndSummary summary)
    {
        if (match.IsClassicMatch && !match.HasGivenUp && IsUnlocked && GetComponent() is { } bank)
        {
            await Fill(0);
            var end = summary.Brought;
            (end.PiggyBankGems, end.PiggyBankAmount, end.PiggyBankCapacity) = (bank.AmountPerFill, GetState()!.Amount, bank.FillAmount);
        }
    }

    /// <summary>The next reminder comes after a while.</summary>
    public async Task ResetPurchaseReminder() => await ResetPiggyBankReminderCommand.Create().Enqueue();
}
