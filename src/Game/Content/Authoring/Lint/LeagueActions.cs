/*
 * Compares the subjects of cup grants with the action names in the league service's own data file,
 * so the content is checked against the same list that the repository holds for the backend.
 */
namespace Studio.Game;

/// <summary>Checks that grants of cups refer to an action known to the league service, which determines the number of cups.</summary>
public sealed class LeagueActions : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        // The path leads from the assets folder into the source tree, so the rule needs both side
        // by side; reading throws if the file is missing.
        string file = Path.Combine(GameApp.Current.Assets.Root, "..", "src", "Backend", "ServiceData", "leagues.json");
        var known = Json.ReadObject(File.ReadAllText(file))!.SafeGetList("actions")!.OfType<Dictionary<string, object?>>().Select(action => action.SafeGetString("ScoringName")).ToHashSet();
        // A grant with an empty subject is skipped. Other names must match a ScoringName exactly,
        // including case.
        return
            from item in content.Objects
            from record in item.Objects
            where record.Type == Grant.Descriptor && record.Data.SafeGetString("grant_type") == nameof(GrantType.LeagueScoreGrant)
            let action = record.Data.SafeGetString("grant_subject")
            where action.Length > 0 && !known.Contains(action)
            select content.Problem(item.Template.EntityTemplateId, nameof(LeagueActions), $"The league service has no action {action}", record.Path.Append("grant_subject"));
    }
}
