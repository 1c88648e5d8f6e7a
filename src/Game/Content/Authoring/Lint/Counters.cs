/*
 * Collects the counters that are given somewhere and reports requirement records that test any
 * other counter. The grants of every template are gathered before requirements are examined, so a
 * grant in one template satisfies a requirement in another.
 */
namespace Studio.Game;

/// <summary>Checks that requirements only refer to counters that something increments.</summary>
public sealed class Counters : ContentRule
{
    /// <summary>
    /// Joined to the granted names and compared exactly. A counter that code increments without a
    /// grant belongs here, unless its prefix or ending already exempts it.
    /// </summary>
    private static readonly string[] _counted =
    [
        CollectionLevelManager.SetUnlockCounter, AlbumEventManager.CompleteCounter, PiggyBankManager.PurchaseCounter, Player.Counter_MatchesStarted, Player.Counter_BotMatchesLeft,
    ];

    /// <summary>The suffixes of counters that exist for each template.</summary>
    private static readonly string[] _endings = ["_offered", "_spins", "_completed"];

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        // Built when Check is called, whereas the query below runs only as its result is
        // enumerated.
        var given = content.Objects.SelectMany(item => item.Objects)
            .Where(record => record.Type == Grant.Descriptor && record.Data.SafeGetString("grant_type") == nameof(GrantType.CounterGrant))
            .Select(record => record.Data.SafeGetString("grant_subject")).Concat(_counted).ToHashSet();
        // One match is enough: a name like "wheel_spins" passes by its ending alone, even if no
        // grant mentions it.
        return
            from item in content.Objects
            from record in item.Objects
            where record.Type == Requirement.Descriptor && record.Data.SafeGetString("requirement_type") == nameof(RequirementType.CounterRequirement)
            let counter = record.Data.SafeGetString("check_subject")
            where !given.Contains(counter) && !counter.StartsWith(Player.COUNTER_PURCHASED_PREFIX, StringComparison.Ordinal) && !_endings.Any(ending => counter.EndsWith(ending, StringComparison.Ordinal))
            select content.Problem(item.Template.EntityTemplateId, nameof(Counters), $"Nothing increments the counter {counter}", record.Path.Append("check_subject"));
    }
}
