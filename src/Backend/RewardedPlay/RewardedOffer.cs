using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>Something to reach in an app, for which the player gets coins.</summary>
/// <param name="GrantAmount">How many.</param>
/// <param name="Hidden">No game shows or completes it.</param>
/// <param name="DurationSeconds">The player has so long, once the offer was shown to them.</param>
internal sealed record RewardedOffer(long OfferId, int GrantAmount, bool Hidden, long DurationSeconds)
{
    /// <summary>So many matches of this game, or more, must be played for it.</summary>
    public int LeastMatches { get; init; }

    /// <summary>The app's.</summary>
    public long AppId { get; init; }

    /// <summary>Who sees it, as games read that.</summary>
    public JsonObject? Requirements { get; init; }

    /// <summary>The variants of experiments that players need for it.</summary>
    public IEnumerable<(string Experiment, int Variant)> Variants =>
        from requirement in Requirements?["Visible"]?.AsArray() ?? []
        where (string?)requirement!["requirementType"] == "RewardedExperimentVariantRequirement" && (string?)requirement["checkType"] == "EqualTo"
        select ((string)requirement["checkSubject"]!, (int)requirement["checkAmount"]!);
}
