using System.Globalization;

namespace Studio.Game;

// What developers do to see the screens. The service allows it only for trials.
public sealed partial class RewardedPlayManager
{
    /// <summary>Completes an offer of another app, as its makers would report it.</summary>
    public Task<RewardedReply> DevMarkOfferCompleted(long offerId)
    {
        ServiceLocator.Sound.PlayClip("AdminAction");
        return DevAction("CompleteOffer", new() { ["OfferId"] = offerId.ToString(CultureInfo.InvariantCulture) });
    }

    /// <summary>Forces variants of <see cref="KnownRewardedExperiments"/>, in place of all that were forced before.</summary>
    public Task<RewardedReply> DevSetExperimentOverrides(IEnumerable<KeyValuePair<string, int>> overrides) => Ask<RewardedReply>(
        "DevAdmin",
        new() { ["DevAction"] = "SetExperimentOverrides", ["Overrides"] = overrides.ToDictionary(variant => variant.Key, variant => (object?)variant.Value) });

    private Task<RewardedReply> DevAction(string action, Dictionary<string, object?> arguments) =>
        Ask<RewardedReply>("DevAdmin", new() { ["DevAction"] = action, ["DevParams"] = arguments });
}
