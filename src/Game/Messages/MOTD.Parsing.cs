/*
 * Turns one raw message into a MOTD, or rejects it with a reason. Parse creates an empty instance
 * and hands ServiceNews.Parse a callback to Read, which fills that instance and returns null on
 * success or an error text. Read takes the id and live date from the outer data, then passes
 * either the decoded JsonPayload or the same outer data to ReadContent. Header, body and labels
 * stay in _content and are looked up through GetText when their property is read.
 */
namespace Studio.Game;

// Messages are written outside the game. If it can't show a message or grant its gift, the whole message is skipped.
public sealed partial class MOTD
{
    private const int UsualDuration = 7;

    private static readonly Logger _log = Logger.For<MOTD>();

    private Dictionary<string, object?> _content = [];

    /// <summary>Returns null if the message is invalid, and logs the reason.</summary>
    public static MOTD? Parse(Dictionary<string, object?> raw)
    {
        var motd = new MOTD();
        return ServiceNews.Parse(motd, () => motd.Read(raw), _log);
    }

    private string? Read(Dictionary<string, object?> raw)
    {
        long liveDate = raw.SafeGetLong("LiveDate");
        Id = raw.SafeGetLong("Id");
        // A value of 0 or less is rejected. If both are bad, the date is the one reported.
        if (liveDate < 1 || Id <= 0)
        {
            return liveDate < 1 ? "Failed to parse MOTD, missing live date" : "Failed to parse MOTD, missing id";
        }

        LiveDate = DateTime.UnixEpoch.AddSeconds(liveDate);
        string payload = raw.SafeGetString("JsonPayload");
        if (payload.Length == 0)
        {
            return ReadContent(raw);
        }

        return Json.ReadObject(payload) is { } content ? ReadContent(content) : $"payload was messed up {Id} - {payload}";
    }

    private string? ReadContent(Dictionary<string, object?> raw)
    {
        // An end of 0 or less gives null, and IsExpired then falls back on Duration: with 7, the
        // message expires once more than 7 days have passed since LiveDate.
        ExpiresDate = raw.SafeGetLong("ExpiresDate") is > 0 and var end ? DateTime.UnixEpoch.AddSeconds(end) : null;
        Duration = raw.SafeGetInt("Duration", UsualDuration);
        _content = raw;
        (ActionUrl, ImageUrl) = (raw.SafeGetString("ActionUrl"), raw.SafeGetString("ImageUrl"));
        (ShowRewardsSection, ShowPostedOn) = (raw.SafeGetBool("ShowRewardsSection", true), raw.SafeGetBool("ShowPostedOn", true));
        (AlwaysLive, RewardOnOpen) = (raw.SafeGetBool("AlwaysLive"), raw.SafeGetBool("RewardOnOpen"));
        Requirements = raw.SafeGetDict("Requirements") is { } requirements ? RequirementSet.Parse(requirements) : null;
        // The order matters: FindContradiction compares the template and action set by ReadKind
        // with Grants, which ReadGifts receives. The first error ends the chain.
        return ReadKind(raw) ?? ServiceNews.ReadGifts(raw.SafeGetList("Grants") ?? [], "entity_template_id", "amount", Id, Grants) ?? FindContradiction();
    }

    private string GetText(string name) => ServiceNews.GetText(_content, name);

    private string? ReadKind(Dictionary<string, object?> raw)
    {
        string template = raw.SafeGetString("Template");
        string action = raw.SafeGetString("ActionType");
        if (template.Length == 0)
        {
            return $"Motd {Id} was missing a template";
        }

        (Template, ActionType) = (Find<MOTDTemplateType>(template) ?? default, Find<MOTDActionType>(action) ?? MOTDActionType.None);
        // An empty and an unknown action both became None above, so the text tells them apart:
        // empty is accepted and means no button.
        return Find<MOTDTemplateType>(template) is null ? $"Unknown template type {template}"
            : action.Length > 0 && ActionType == MOTDActionType.None ? $"Unknown action type {action}"
            : null;
    }

    /// <summary>Returns an error message if the message can't do what it promises or if its link isn't a safe web page, otherwise null.</summary>
    private string? FindContradiction()
    {
        bool hasImage = Template is MOTDTemplateType.Image or MOTDTemplateType.ImageRewardedBody;
        bool isRewarded = Template is MOTDTemplateType.RewardedBody or MOTDTemplateType.ImageRewardedBody;
        return ActionType == MOTDActionType.URL && !WebPage.IsSafe(ActionUrl) ? "Action type was url, but no url was present"
            : hasImage && ImageUrl.Length == 0 ? "Template time was image, but no image url was present"
            : Grants.Count > 0 && !RewardOnOpen && ActionType == MOTDActionType.None ? $"MOTD had grants but no way to claim it {Id}"
            : isRewarded && Grants.Count == 0 ? "MOTD was rewarded, but no grants were present"
            : null;
    }

    /// <summary>
    /// Enum.Parse also accepts numbers, so without the name check "3" would become URL. Matching is
    /// case-sensitive: "url" gives null.
    /// </summary>
    private static T? Find<T>(string name) where T : struct, Enum => Enum.GetNames<T>().Contains(name) ? Enum.Parse<T>(name) : null;
}
