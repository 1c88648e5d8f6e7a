/*
 * Checks how grants are read from JSON, one at a time or as a list, and how they are written back.
 * JSON names the subject by its template name, which parsing resolves to a numeric id through the
 * templates of the test game. Parse methods report failure by returning false and logging a
 * reason, so the tests check both the result and the log.
 */
namespace Studio.Game.Tests;

public sealed class GrantParsingTest : IDisposable
{
    /// <summary>
    /// This is the only template, so any other subject fails to resolve.
    /// </summary>
    private readonly PlayerGame _game = new(("e_resource_gems", new EntityTemplate { EntityTemplateId = 97070 }));

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A null reason marks a valid grant. An amount of zero and a type given as a number in a
    /// string are accepted. A bare number, a type in the wrong case, a fractional amount and an
    /// array in place of the loot object are rejected. The subject 97070 fails although a template
    /// has that id, because names are expected.
    /// </summary>
    [Theory]
    [InlineData("""{"grantType": "ResourceGrant", "grantSubjectId": "e_resource_gems", "grantAmount": 0}""", null)]
    [InlineData("""{"grantType": "6", "grantSubjectId": "e_resource_gems", "grantAmount": 3, "expiringSeconds": 60}""", null)]
    [InlineData("""{"grantType": "LootGrant", "grantAmount": 1, "loot": {}}""", null)]
    [InlineData("""{"grantType": 1}""", "Couldn't find a grant type")]
    [InlineData("""{"grantType": "resourceGrant"}""", "Failed to parse grant type resourceGrant")]
    [InlineData("""{"grantType": "ResourceGrant", "grantSubjectId": "", "grantAmount": 1}""", "Grant had no etid")]
    [InlineData("""{"grantType": "ResourceGrant", "grantSubjectId": "97070", "grantAmount": 1}""", "Couldn't find a reward et by id 97070")]
    [InlineData("""{"grantType": "ResourceGrant", "grantSubjectId": "e_resource_gems", "grantAmount": 1.5}""", "No grant amount in reward tier found")]
    [InlineData("""{"grantType": "LootGrant", "grantAmount": 1, "loot": []}""", "No loot in grant found")]
    public void A_grant_is_parsed_or_rejected_with_a_reason(string json, string? reason)
    {
        Assert.Equal(reason == null, new Grant().Parse(Json.ReadObject(json)!));
        Assert.Equal(reason == null ? [] : [reason], _game.Errors);
    }

    [Fact]
    public void A_grant_can_be_written_to_JSON_and_read_back()
    {
        var grant = new Grant
        {
            GrantType = GrantType.ExpiringResourceGrant,
            GrantSubject = "e_resource_gems",
            GrantAmount = 5,
            ExpiringSeconds = 60,
        };
        var read = new Grant();
        Assert.True(read.Parse(Json.ReadObject(Json.Write(grant.ToJsonDictionary()))!));
        // The grant was written with a subject name but comes back with the id only, so the two
        // objects are not equal by design of the format.
        Assert.Equal(
            new Grant { GrantType = GrantType.ExpiringResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = 5, ExpiringSeconds = 60 },
            read);
        // Fields that were not set are left out of the JSON.
        Assert.Equal("""{"grantType":"CounterGrant","grantAmount":1}""", Json.Write(new Grant { GrantType = GrantType.CounterGrant, GrantAmount = 1 }.ToJsonDictionary()));
    }

    [Fact]
    public void A_grant_list_in_JSON_refers_to_templates_by_name()
    {
        List<Grant> grants = [];
        Assert.True(ParseUtils.ParseGrantList("""{"Grants": [{"grantType": "ResourceGrant", "grantSubjectId": "e_resource_gems", "grantAmount": 5}]}""", grants));
        Assert.Equal(KnownETs.Gems, Assert.Single(grants).GrantSubjectId);

        Assert.False(ParseUtils.ParseGrantList("""{"Grants": [{"grantAmount": 5}, {"grantSubjectId": "e_gone"}]}""", grants));
        Assert.False(ParseUtils.ParseGrantList("no JSON", grants));
        // Both failed calls were given the list that already held one grant, and neither added to
        // it.
        Assert.Single(grants);
        // The unknown name is reported while names are being replaced by ids, before the parsing
        // itself fails.
        Assert.Equal("failed to lookup etid for e_gone - not replacing", _game.Errors.First());
        Assert.All(_game.Errors.Skip(1), error => Assert.StartsWith("Failed to parse grant list: ", error));
    }

    [Fact]
    public void A_grant_list_is_read_up_to_the_first_invalid_grant()
    {
        const string Gems = """{"grantType": "ResourceGrant", "grantSubjectId": "e_resource_gems", "grantAmount": 2}""";
        List<Grant> grants = [];
        // Replace is case-sensitive, so it turns ResourceGrant into CounterGrant and leaves
        // e_resource_gems alone.
        Assert.False(ParseUtils.ParseGrantList((List<object?>)Json.Read($"[{Gems}, {Gems}, {Gems.Replace("Resource", "Counter")}, {Gems}]")!, grants));
        // The two grants before the invalid one stay in the list although the call fails, and the
        // valid one after it is not read. A caller must not take false to mean an empty list.
        Assert.Equal([2, 2], grants.Select(g => g.GrantAmount));
        Assert.Equal(["Unsupported grant type, currently only resource grants are supported"], _game.Errors);
    }

    [Fact]
    public void A_grant_context_uses_the_analytics_properties_passed_to_it()
    {
        var properties = new Dictionary<StatsProp, object?>();
        var context = new GrantContext(GrantContextType.LetrixKeepStreak, properties);
        // The context hands out the same dictionary, not a copy, so later changes to it are
        // visible to both sides.
        Assert.Same(properties, context.GetAdditionalStatsProperties());
        Assert.Equal("LetrixKeepStreak", context.GetStatString());
        // Without properties the context gives an empty collection, not null.
        Assert.Empty(new GrantContext(GrantContextType.FTUE).GetAdditionalStatsProperties());
    }
}
