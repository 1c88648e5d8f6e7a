/*
 * Describes one prize: the range that wins it, how it is shown, and the grants it contains. Parse
 * builds it from the service's data and gives up on the whole prize at the first invalid part, so
 * a tier never lacks some of its grants unnoticed. Of builds the same type from the game's own
 * content, and ToJsonDictionary writes it back as JSON data. EventRewardStructure collects the
 * tiers and picks one by the player's place.
 */
namespace Studio.Game;

/// <summary>A prize of an event or a league, for a range of places or a number of points.</summary>
public sealed class EventRewardTier
{
    private static readonly Logger _log = Logger.For<EventRewardTier>();

    /// <summary>The index in the list of prizes, or -1 if the prize isn't from a list.</summary>
    public int TierNum { get; private init; }

    /// <summary>
    /// The first place that wins the prize, from 0, or from 1 in the ranking challenge. In solo events, <see cref="EndThreshold"/> is the required
    /// number of points.
    /// </summary>
    public int StartThreshold { get; private init; }

    /// <summary>
    /// Inclusive: EventRewardStructure.GetRewardForPosition accepts a place equal to it. -1 if the
    /// service didn't send it.
    /// </summary>
    public int EndThreshold { get; private init; }

    /// <summary>
    /// Parse rejects a tier without it, so it is negative on no tier. Tiers made by Of keep the
    /// default of 0.
    /// </summary>
    public int ThresholdType { get; private init; }

    /// <summary>
    /// -1 if the service sent no percentage, but 0 on tiers made by Of, which doesn't set it.
    /// </summary>
    public float StartPercentThreshold { get; private init; }

    public float EndPercentThreshold { get; private init; }

    /// <summary>The name of the icon.</summary>
    public string IconPrefab { get; private init; } = "";

    /// <summary>
    /// Settable after construction, like ChestType, because Parse reads both from the nested
    /// rewards, which it checks only once the tier exists.
    /// </summary>
    public bool HideQuantity { get; private set; }

    public string ChestType { get; private set; } = "";

    public List<Grant> Rewards { get; } = [];

    /// <summary>Returns null and logs the reason if the prize is invalid. The rewards can be an object or a JSON string.</summary>
    public static EventRewardTier? Parse(int tierNum, Dictionary<string, object?> raw)
    {
        var tier = new EventRewardTier
        {
            TierNum = tierNum,
            ThresholdType = raw.SafeGetInt("ThresholdType", -1),
            StartThreshold = raw.SafeGetInt("StartThreshold", -1),
            EndThreshold = raw.SafeGetInt("EndThreshold", -1),
            StartPercentThreshold = raw.SafeGetFloat("StartPercentThreshold", -1),
            EndPercentThreshold = raw.SafeGetFloat("EndPercentThreshold", -1),
            IconPrefab = raw.SafeGetString("Presentation"),
        };
        if (tier.ThresholdType < 0)
        {
            return Fail("Event reward tier missing threshold type");
        }

        // An object is used as it is; only if there is none is the same key read as text and
        // decoded.
        if ((raw.SafeGetDict("Rewards") ?? Json.ReadObject(raw.SafeGetString("Rewards"))) is not { } rewards)
        {
            return Fail("No rewards provided");
        }

        if (rewards.SafeGetList("Grants") is not { } grants)
        {
            return Fail("No grants found");
        }

        tier.HideQuantity = rewards.SafeGetBool("HideQuantity");
        // A missing or empty chest type falls back to "wood", so a parsed tier has a non-empty
        // one.
        tier.ChestType = rewards.SafeGetString("ChestType") is { Length: > 0 } chest ? chest : "wood";
        foreach (object? grant in grants)
        {
            if (grant is not Dictionary<string, object?> rawGrant)
            {
                return Fail("Non object grant found");
            }

            if (ReadGrant(rawGrant) is not { } read)
            {
                // ReadGrant has already logged the reason, so Fail isn't used here. The null also
                // makes EventRewardStructure.Parse reject its whole list.
                return null;
            }

            tier.Rewards.Add(read);
        }

        return tier;
    }

    /// <summary>Converts a reward from the game's own content.</summary>
    public static EventRewardTier? Of(BaseEventReward? reward)
    {
        if (reward is null)
        {
            return null;
        }

        // The content counts ranks from 1 and the tiers count places from 0: ranks 1 to 3 become 0
        // to 2, so GetRewardForPosition(2) still finds the prize and 3 doesn't.
        var tier = new EventRewardTier { TierNum = -1, StartThreshold = reward.MinRank - 1, EndThreshold = reward.MaxRank - 1, IconPrefab = "chest-" + reward.ChestType, ChestType = reward.ChestType };
        // The tier gets its own list, but the Grant objects in it are shared with the content, so
        // changing one affects both.
        tier.Rewards.AddRange(reward.Grants);
        return tier;
    }

    /// <summary>
    /// Uses the keys that Parse reads, with the rewards as a nested object rather than a JSON
    /// string. HideQuantity is written on both levels; Parse takes the inner one.
    /// </summary>
    public Dictionary<string, object?> ToJsonDictionary() => new()
    {
        ["ThresholdType"] = ThresholdType,
        ["StartThreshold"] = StartThreshold,
        ["EndThreshold"] = EndThreshold,
        ["Presentation"] = IconPrefab,
        ["HideQuantity"] = HideQuantity,
        ["StartPercentThreshold"] = StartPercentThreshold,
        ["EndPercentThreshold"] = EndPercentThreshold,
        ["Rewards"] = new Dictionary<string, object?>
        {
            ["IconPrefab"] = IconPrefab,
            ["HideQuantity"] = HideQuantity,
            ["Grants"] = Rewards.Select(grant => grant.ToJsonDictionary()).ToList<object?>(),
        },
    };

    /// <summary>
    /// Returns null after logging the reason if the type, the subject or the loot is invalid. The
    /// type's name must match GrantType including its case.
    /// </summary>
    private static Grant? ReadGrant(Dictionary<string, object?> raw)
    {
        string typeName = raw.SafeGetString("grantType");
        if (typeName.Length == 0 || !Enum.TryParse(typeName, out GrantType type))
        {
            _log.Error(typeName.Length == 0 ? "Couldn't find a grant type" : $"Failed to parse grant type {typeName}");
            return null;
        }

        string subject = raw.SafeGetString("grantSubjectId");
        // A grant without a subject is valid and gets the template id 0. A subject that is named
        // but unknown rejects the grant. The lookup by name runs once for each grant that has a
        // subject.
        var template = subject.Length == 0 ? null : ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateByNameThisIsExpensive(subject);
        if (subject.Length > 0 && template is null)
        {
            _log.Error($"Couldn't find a reward et by id {subject}");
            return null;
        }

        var grant = new Grant
        {
            GrantType = type,
            GrantSubject = raw.SafeGetString("grantSubject"),
            GrantSubjectId = template?.EntityTemplateId ?? 0,
            GrantAmount = raw.SafeGetInt("grantAmount"),
            ExpiringSeconds = raw.SafeGetInt("expiringSeconds"),
            MinAmount = raw.SafeGetInt("minAmount"),
            MaxAmount = raw.SafeGetInt("maxAmount"),
        };
        // Loot is optional, but if it is present it must parse.
        if (raw.SafeGetDict("loot") is { } loot)
        {
            grant.Loot = new LootTableComponent();
            if (!grant.Loot.Parse(loot))
            {
                _log.Error("Reward tier failed to parse loot grant");
                return null;
            }
        }

        return grant;
    }

    /// <summary>
    /// Returns a null of the tier's type, so that Parse can log and leave in one statement.
    /// </summary>
    private static EventRewardTier? Fail(string reason)
    {
        _log.Error(reason);
        return null;
    }
}
