/*
 * Looks up a bonus by its template id and hands the work to two exchangeable parts: a policy that
 * answers when, and an implementation that holds the rules of the rewards. Find pairs the template
 * with both parts and with the player's stored state. Init must run first, because the lookups
 * read the player it stores. DoUpdate must then have created the state before
 * ClaimDailyBonusReward can grant anything.
 */
namespace Studio.Game;

/// <summary>
/// Manages the player's daily bonuses. Each bonus is a template that defines when it can be claimed and what it grants. The player's state is stored
/// in the record, and only commands may change it.
/// </summary>
public sealed class DailyBonusManager
{
    private static readonly Logger _log = Logger.For<DailyBonusManager>();
    private static readonly OneofValue<DailyBonusSystemComponent> _policies = new("DailyBonusClaimPolicy");
    private static readonly OneofValue<DailyBonusSystemComponent> _implementations = new("DailyBonusImplementation");
    private Player _player = null!;

    /// <summary>
    /// Static, so that policies can read the state with only a player at hand. While an
    /// implementation's Init runs, the state isn't stored yet, so this returns null and the
    /// policies use their fallback dates.
    /// </summary>
    public static DailyBonusState? FindState(Player player, EntityTemplate template) => player.DailyBonus.GetValueOrDefault(template.EntityTemplateId);

    public void Init(Player player) => _player = player;

    /// <summary>Returns true if new cards must be dealt or the ladder must be reset.</summary>
    public bool DailyBonusUpdateRequired(int dailyBonusEtid, DateTime currentTime) => Find(dailyBonusEtid) is { } bonus && IsUpdateRequired(bonus, currentTime);

    /// <summary>Updates the state of a bonus. Does nothing if no update is due.</summary>
    public void DoUpdate(int dailyBonusEtid, DateTime currentTime)
    {
        if (Find(dailyBonusEtid) is not { } bonus)
        {
            return;
        }

        if (bonus.State is null)
        {
            // Init returns a new state that must be stored here. Update below changes the stored
            // state in place, so it needs no assignment.
            _player.DailyBonus[dailyBonusEtid] = bonus.Implementation.Init(bonus.Template, _player, bonus.Policy, currentTime);
        }
        else if (IsUpdateRequired(bonus, currentTime))
        {
            bonus.Implementation.Update(bonus.Template, _player, bonus.State, bonus.Policy, currentTime);
        }
    }

    public DailyBonusState? GetState(int dailyBonusEtid) => Find(dailyBonusEtid)?.State;

    /// <summary>Grants the reward if it is due. Returns what was granted, or null if the player doesn't have this bonus.</summary>
    public List<Grant>? ClaimDailyBonusReward(int dailyBonusEtid, Grant? claimed, DateTime currentTime, int claimedIndex) =>
        Find(dailyBonusEtid) is { State: { } state } bonus
            ? bonus.Implementation.ClaimReward(bonus.Template, _player, state, bonus.Policy, claimed, currentTime, claimedIndex)
            : null;

    /// <summary>
    /// A bonus without a state counts as claimable, because its first update is still due. A locked
    /// or unknown bonus doesn't.
    /// </summary>
    public bool HasClaimableFreeReward(int dailyBonusEtid, DateTime currentTime) =>
        FindOpen(dailyBonusEtid, currentTime) is { } bonus
        && (bonus.State is null || bonus.Implementation.CanClaimFreeReward(bonus.Template, _player, bonus.State, bonus.Policy, currentTime));

    public bool HasClaimableReward(int dailyBonusEtid, DateTime currentTime) =>
        FindOpen(dailyBonusEtid, currentTime) is { } bonus
        && (bonus.State is null || bonus.Implementation.CanClaimAnyReward(bonus.Template, _player, bonus.State, bonus.Policy, currentTime));

    /// <summary>
    /// Unlike the two checks above, this passes a missing state on, and both the cards and the
    /// ladder then count 0.
    /// </summary>
    public int GetNumClaimableRewards(int dailyBonusEtid, DateTime currentTime) =>
        FindOpen(dailyBonusEtid, currentTime) is { } bonus
            ? bonus.Implementation.GetNumClaimableRewards(bonus.Template, _player, bonus.State, bonus.Policy, currentTime)
            : 0;

    /// <summary>
    /// Zero also stands for an unknown bonus or a missing state, so it doesn't prove that a claim
    /// would succeed.
    /// </summary>
    public TimeSpan TimeUntilClaimable(int dailyBonusEtid, DateTime currentTime) =>
        Find(dailyBonusEtid) is { State: { } state } bonus
            ? bonus.Implementation.TimeRemainingToNextClaim(bonus.Template, _player, state, bonus.Policy, currentTime)
            : TimeSpan.Zero;

    /// <summary>Schedules notifications for all bonuses that the player has seen.</summary>
    public void ScheduleDailyBonusNotifications(DateTime currentTime)
    {
        foreach (var (etid, state) in _player.DailyBonus)
        {
            // The template is checked before Find, which would log an error for each stored state
            // whose template is gone or no longer has a daily bonus.
            if (_player.GetEntityTemplateById(etid)?.Components?.DailyBonus is not null && Find(etid) is { Implementation: IDailyBonusClientImplementation client } bonus)
            {
                client.ScheduleNotifications(bonus.Template, _player, state, bonus.Policy, currentTime);
            }
        }
    }

    /// <summary>
    /// A missing state is tested first, so a bonus that was never set up always needs an update.
    /// </summary>
    private bool IsUpdateRequired(Bonus bonus, DateTime currentTime) =>
        bonus.State is null || bonus.Implementation.IsUpdateRequired(bonus.Template, _player, bonus.State, bonus.Policy, currentTime);

    /// <summary>
    /// Returns null for a locked or hidden bonus as well as an unknown one, so callers answer false
    /// or 0 for each.
    /// </summary>
    private Bonus? FindOpen(int dailyBonusEtid, DateTime currentTime) =>
        Find(dailyBonusEtid) is { } bonus && ServiceLocator.Requirements.CheckVisibleAndUnlocked(bonus.Template.Components.DailyBonus, _player, currentTime) ? bonus : null;

    private Bonus? Find(int dailyBonusEtid)
    {
        if (_player.GetEntityTemplateById(dailyBonusEtid) is not { } template)
        {
            _log.Error($"Couldn't find daily bonus manager by id {dailyBonusEtid}");
            return null;
        }

        if (template.Components?.DailyBonus is not { } component)
        {
            _log.Error($"Daily bonus was null!{template.EntityTemplateId}");
            return null;
        }

        // Both parts are needed; if either can't be resolved, the bonus is treated as not found.
        // The state may be null in the result.
        return _policies.Get<IDailyBonusClaimPolicy>(component) is { } policy && _implementations.Get<IDailyBonusImplementation>(component) is { } implementation
            ? new Bonus(template, policy, implementation, FindState(_player, template))
            : null;
    }

    /// <summary>
    /// Built anew by each lookup. Its State is the one found at that moment, so a bonus fetched
    /// before DoUpdate stored the first state still holds null.
    /// </summary>
    private sealed record Bonus(EntityTemplate Template, IDailyBonusClaimPolicy Policy, IDailyBonusImplementation Implementation, DailyBonusState? State);
}
