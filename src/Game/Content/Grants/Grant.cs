/*
 * Describes something given to the player and converts it to and from the JSON of the services.
 * ToJsonDictionary writes the subject and the expiry only for the types that use them. Parse fills
 * the instance it is called on, and resolves the subject's name to a template id through
 * GameState.Player, which must therefore be set for everything but loot grants. Failed checks go
 * through Fail, which logs the reason.
 */
namespace Studio.Game;

/// <summary>Something given to the player, such as an amount of a resource.</summary>
public sealed partial class Grant
{
    private static readonly Logger _log = Logger.For<Grant>();

    public static Grant OfResource(int etid, int amount) => new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = etid, GrantAmount = amount };

    /// <summary>
    /// Converts the grant to the JSON format of the game's services. The subject is identified by the name in <see cref="GrantSubject"/>.
    /// </summary>
    public Dictionary<string, object?> ToJsonDictionary()
    {
        Dictionary<string, object?> json = new() { ["grantType"] = GrantType.ToString(), ["grantAmount"] = GrantAmount };
        if (Loot != null)
        {
            json["loot"] = Loot.ToJsonDictionary();
        }

        if (GrantType is GrantType.ResourceGrant or GrantType.ExpiringResourceGrant or GrantType.DiscountedResourceGrant)
        {
            json["grantSubjectId"] = GrantSubject;
        }

        if (GrantType is GrantType.ExpiringResourceGrant or GrantType.DiscountedResourceGrant)
        {
            json["expiringSeconds"] = ExpiringSeconds;
        }

        return json;
    }

    /// <summary>Fills a new grant from the JSON format of the game's services. If this returns false, discard the grant.</summary>
    public bool Parse(Dictionary<string, object?> grantRaw)
    {
        if (grantRaw.SafeGetString("grantType") is not { Length: > 0 } typeName)
        {
            return Fail("Couldn't find a grant type");
        }

        // Names are matched with their case, so "resourceGrant" fails while "ResourceGrant" is
        // accepted.
        if (!Enum.TryParse(typeName, out GrantType type))
        {
            return Fail($"Failed to parse grant type {typeName}");
        }

        // Stays 0 for loot grants, whose content is described by the loot table instead of a
        // template.
        int subjectId = 0;
        if (type != GrantType.LootGrant)
        {
            if (grantRaw.SafeGetString("grantSubjectId") is not { Length: > 0 } subject)
            {
                return Fail("Grant had no etid");
            }

            // If there is no player, the lookup yields null and fails like an unknown name.
            if (GameState.Player?.GetEntityTemplateByNameThisIsExpensive(subject) is not { } template)
            {
                return Fail($"Couldn't find a reward et by id {subject}");
            }

            subjectId = template.EntityTemplateId;
        }

        // The default of -1 makes a missing amount fail the check below, while an explicit 0 is
        // accepted.
        int amount = grantRaw.SafeGetInt("grantAmount", -1);
        if (amount < 0)
        {
            return Fail("No grant amount in reward tier found");
        }

        switch (type)
        {
            case GrantType.ResourceGrant:
                break;
            case GrantType.ExpiringResourceGrant or GrantType.DiscountedResourceGrant:
                ExpiringSeconds = grantRaw.SafeGetInt("expiringSeconds");
                break;
            case GrantType.LootGrant:
                if (grantRaw.GetValueOrDefault("loot") is not Dictionary<string, object?> lootRaw)
                {
                    return Fail("No loot in grant found");
                }

                // Parsed into a local variable, so that Loot is only replaced once the whole table
                // is valid.
                var loot = new LootTableComponent();
                if (!loot.Parse(lootRaw))
                {
                    return Fail("Reward tier failed to parse loot grant");
                }

                Loot = loot;
                break;
            default:
                _log.Error($"Parsed unsupported grant type {type}");
                return true;
        }

        // Assigned after the last check that can fail, so a failed parse leaves the grant's
        // previous values in place.
        GrantType = type;
        GrantSubjectId = subjectId;
        GrantAmount = amount;
        return true;
    }

    /// <summary>Returns whether both grants have the same type and subject. Ignores their amounts.</summary>
    public bool IsSameAs(Grant other) => GrantType == other.GrantType && GrantSubjectId == other.GrantSubjectId;

    /// <summary>
    /// Looks only at the subject, so the grant's type and amount don't matter.
    /// </summary>
    public bool IsTileSetCurrency() => GrantSubjectId
        is KnownETs.ResourceTileSetSchool
        or KnownETs.ResourceTileSetRainbow
        or KnownETs.ResourceTileSetSandwich
        or KnownETs.ResourceTileSetFruits
        or KnownETs.ResourceTileSetSweets;

    private static bool Fail(string reason)
    {
        _log.Error(reason);
        return false;
    }
}
