using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>A goal in an app for which players get coins.</summary>
/// <param name="GrantAmount">The number of coins.</param>
/// <param name="Hidden">True if games can neither show nor complete the offer.</param>
/// <param name="DurationSeconds">The time that players have after they have first seen the offer.</param>
internal sealed record RewardedOffer(long OfferId, int GrantAmount, bool Hidden, long DurationSeconds)
{
    /// <summary>The minimum number of matches that players must have played in this game to complete the offer.</summary>
    public int LeastMatches { get; init; }

    /// <summary>The app that the offer belongs to.</summary>
    public long AppId { get; init; }

    /// <summary>The conditions for seeing the offer, in the format that games read.</summary>
    public JsonObject? Requirements { get; init; }

    /// <summary>The variants of experiments that players must have to see the offer.</summary>
    public IEnumerable<(string Experiment, int Variant)> Variants =>
        from requirement in Requirements?["Visible"]?.AsArray() ?? []
        where (string?)requirement!["requirementType"] == "RewardedExperimentVariantRequirement" && (string?)requirement["checkType"] == "EqualTo"
        select ((string)requirement["checkSubject"]!, (int)requirement["checkAmount"]!);
}
