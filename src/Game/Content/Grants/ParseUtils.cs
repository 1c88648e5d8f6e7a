namespace Studio.Game;

/// <summary>Parses lists of grants received from services.</summary>
public static partial class ParseUtils
{
    private static readonly Logger _log = Logger.For(typeof(ParseUtils));

    /// <summary>
    /// Parses grants from the JSON format of the content records, in which templates are identified by name, and appends them. Appends nothing on
    /// failure.
    /// </summary>
    public static bool ParseGrantList(string json, IList<Grant> grants)
    {
        try
        {
            foreach (var grant in RecordReader.ReadJson<GenericGrantList>(EntityTemplatePreprocessor.ReplaceEntityTemplateNames(json)).Grants)
            {
                grants.Add(grant);
            }

            return true;
        }
        catch (Exception e)
        {
            return Fail($"Failed to parse grant list: {e.Message}");
        }
    }

    /// <summary>Parses resource grants from a list of JSON objects and appends them. Stops at the first invalid one.</summary>
    public static bool ParseGrantList(List<object?> grants, IList<Grant> targetList)
    {
        foreach (object? raw in grants)
        {
            if (raw is not Dictionary<string, object?> grantRaw)
            {
                return Fail("Failed to parse grant - object wasn't a dictionary");
            }

            if (grantRaw.SafeGetString("grantSubjectId") is not { Length: > 0 } subject)
            {
                return Fail("Failed to parse grant - no grant subject id was provided");
            }

            if (!grantRaw.ContainsKey("grantAmount"))
            {
                return Fail("Failed to parse grant, no grant amount was provided");
            }

            if (grantRaw.SafeGetString("grantType") is not { Length: > 0 } type)
            {
                return Fail("Failed to parse grant, no grant type was provided");
            }

            if (type != nameof(GrantType.ResourceGrant))
            {
                return Fail("Unsupported grant type, currently only resource grants are supported");
            }

            if (GameState.Player?.GetEntityTemplateByNameThisIsExpensive(subject) is not { } template)
            {
                return Fail($"Failed to parse grant list - {subject} could not be found");
            }

            targetList.Add(Grant.OfResource(template.EntityTemplateId, grantRaw.SafeGetInt("grantAmount")));
        }

        return true;
    }

    private static bool Fail(string reason)
    {
        _log.Error(reason);
        return false;
    }
}
