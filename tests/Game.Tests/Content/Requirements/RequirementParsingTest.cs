/*
 * Checks how requirements are read from JSON, and how named values are checked against them. The
 * parsing tests pass text through Json.ReadObject to Requirement.Parse or RequirementSet.Parse,
 * then compare both the result and the messages in _game.Errors, since bad input is reported there
 * and not thrown. xUnit creates a new instance for each test case, so the log starts afresh with
 * its own PlayerGame, which Dispose releases.
 */
namespace Studio.Game.Tests;

public sealed class RequirementParsingTest : IDisposable
{
    /// <summary>
    /// The first test expects KnownETs.Gems for this name, so the id must equal that constant.
    /// </summary>
    private readonly PlayerGame _game = new(("e_resource_gems", new EntityTemplate { EntityTemplateId = 97070 }));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_requirement_is_parsed_and_its_subject_name_is_resolved_to_an_id()
    {
        // The list mixes a valid entry, a number that is dropped with an error, and an entry whose
        // enums are numbers in strings: "40" and "1" become Cpirequirement and LessThan.
        var requirement = Parse("""
            {"requirementType": "AndRequirement", "checkType": "EqualTo", "checkAmount": 1, "subRequirements": [
                {"requirementType": "ResourceRequirement", "checkType": "GreaterThanOrEqualTo", "checkSubject": "e_resource_gems", "checkAmount": 50},
                7,
                {"requirementType": "40", "checkType": "1", "checkSubjectId": 5, "checkAmount": "many"}]}
            """)!;
        Assert.Equal(1, requirement.CheckAmount);
        // Whole records are compared, so the second one also shows that the given checkSubjectId
        // of 5 is ignored and that the amount "many" becomes 0, neither with an error.
        Assert.Equal(
            [
                new Requirement
                {
                    RequirementType = RequirementType.ResourceRequirement,
                    CheckType = RequirementCheckType.GreaterThanOrEqualTo,
                    CheckSubject = "e_resource_gems",
                    CheckSubjectId = KnownETs.Gems,
                    CheckAmount = 50,
                },
                new Requirement { RequirementType = RequirementType.Cpirequirement, CheckType = RequirementCheckType.LessThan },
            ],
            requirement.SubRequirements);
        Assert.Equal(["Requirement was not an object"], _game.Errors);
    }

    /// <summary>
    /// A type given as a bare number counts as missing, unlike a number in a string. Names must
    /// match in case too, which is why equalTo fails.
    /// </summary>
    [Theory]
    [InlineData("""{"checkType": "EqualTo"}""", "Failed to parse requirement - missing requirement type")]
    [InlineData("""{"requirementType": 1, "checkType": "EqualTo"}""", "Failed to parse requirement - missing requirement type")]
    [InlineData("""{"requirementType": "CPIRequirement", "checkType": "EqualTo"}""", "Failed to parse req type - unknown CPIRequirement")]
    [InlineData("""{"requirementType": "TrueRequirement"}""", "Failed to parse requirement - missing check type")]
    [InlineData("""{"requirementType": "TrueRequirement", "checkType": "equalTo"}""", "Failed to parse check type - unknown equalTo")]
    public void An_invalid_requirement_is_rejected_with_the_reason(string json, string reason)
    {
        Assert.Null(Parse(json));
        Assert.Equal([reason], _game.Errors);
    }

    [Fact]
    public void An_unknown_subject_is_logged_and_kept_by_name()
    {
        const string Json = """{"requirementType": "ResourceRequirement", "checkType": "EqualTo", "checkSubject": "e_gone"}""";
        // The text is parsed twice here, so the test looks at the first error and not at the whole
        // list.
        Assert.Equal(("e_gone", 0), (Parse(Json)!.CheckSubject, Parse(Json)!.CheckSubjectId));
        Assert.Equal("Failed to find entity template by name e_gone", _game.Errors.First());

        // Without a player the id is 0 as well, but nothing is logged. The log is cleared first,
        // because it still holds the errors from above.
        GameState.Player = null!;
        _game.Log.Clear();
        Assert.Equal(0, Parse(Json)!.CheckSubjectId);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_requirement_set_ignores_unknown_keys_and_values_that_are_not_lists()
    {
        const string List = """[{"requirementType": "TrueRequirement", "checkType": "EqualTo"}]""";
        // With two dollar signs, single braces are plain JSON and double ones insert the list. The
        // space before the last brace keeps two closing braces from meeting.
        var set = RequirementSet.Parse(Json.ReadObject($$"""{"Unlock": {{List}}, "Cost": {{List}}, "visible": {{List}}, "Skip": {} }""")!);
        // The lower-case key visible isn't recognized, Skip is an object instead of a list, and
        // Advance is absent: the three lists are empty, not null.
        Assert.Equal([1, 0, 1, 0, 0], new[] { set.Unlock, set.Visible, set.Cost, set.Skip, set.Advance }.Select(l => l.Count));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Named_values_only_satisfy_dictionary_check_requirements()
    {
        var values = new DictionaryRequirementsValueProvider(new Dictionary<string, int> { ["score"] = 1200 });
        var check = new Requirement { RequirementType = RequirementType.DictionaryCheckRequirement, CheckSubject = "score", CheckAmount = 1200 };
        var both = new Requirement { RequirementType = RequirementType.AndRequirement, CheckAmount = 1, SubRequirements = { check, check } };
        Assert.True(ServiceLocator.Requirements.CheckRequirement(both, values, GameTime.Now));

        check.CheckSubject = "turns";
        Assert.False(ServiceLocator.Requirements.CheckRequirement(check, values, GameTime.Now));
        check.RequirementType = RequirementType.ResourceRequirement;
        Assert.False(ServiceLocator.Requirements.CheckRequirement(check, values, GameTime.Now));
        // One error comes from each of the two failed checks, so the successful check above must
        // have logged nothing.
        Assert.Equal(["Dictionary missing requirement check subject turns", "Unknown requirement type ResourceRequirement"], _game.Errors);
    }

    private static Requirement? Parse(string json) => Requirement.Parse(Json.ReadObject(json)!);
}
