using System.Globalization;

namespace Studio.Game;

// Debug actions for developers. The service only allows them in test environments.
public sealed partial class RewardedPlayManager
{
    /// <summary>Completes an offer of another app, as if its publisher had reported it.</summary>
    public Task<RewardedReply> DevMarkOfferCompleted(long offerId)
    {
        ServiceLocator.Sound.PlayClip("AdminAction");
        return DevAction("CompleteOffer", new() { ["OfferId"] = offerId.ToString(CultureInfo.InvariantCulture) });
    }

    /// <summary>Forces variants of <see cref="KnownRewardedExperiments"/>. Replaces all previous overrides.</summary>
    public Task<RewardedReply> DevSetExperimentOverrides(IEnumerable<KeyValuePair<string, int>> overrides) => Ask<RewardedReply>(
        "DevAdmin",
        new() { ["DevAction"] = "SetExperimentOverrides", ["Overrides"] = overrides.ToDictionary(variant => variant.Key, variant => (object?)variant.Value) });

    private Task<RewardedReply> DevAction(string action, Dictionary<string, object?> arguments) =>
        Ask<RewardedReply>("DevAdmin", new() { ["DevAction"] = action, ["DevParams"] = arguments });
}
