/*
 * Loads the offers of each placement in advance and stores them by placement name in
 * _fetchedRewards, from which the rest of the manager answers. PrefetchAll and
 * ClearAndRefreshPlacement both lead to PrefetchPlacement, which gets the JSON text from Ask and
 * has MegaReward parse it. Ask returns the built-in sample for testers and otherwise posts the
 * request built by MakeRequest. After a failure the placement simply has no offers until it is
 * requested again.
 */
using Studio.Engine;

namespace Studio.Game;

// Communicates with the service for partner offers.
public sealed partial class MegaRewardsManager
{
    private const int SampleVariant = 3;

    /// <summary>A sample response for testers, used without contacting the service.</summary>
    private const string SampleAnswer =
        """
        {"rewards":[{"placement_id":"sample","name":"sample","entry_url":"https://offers.partner.example/sample","impression_url":"",
        "creative":{"rectangle_image_url":"","logo_background_color":"#ffc93c","offer_text":"A sample offer","description_text":"Only testers see this.",
        "button_text":"Look","disclaimer_text":"Nothing is sold here."}}]}
        """;

    /// <summary>Reports that the offer was shown.</summary>
    public Task MarkImpression(MegaReward reward) =>
        reward.ImpressionURL.Length == 0 ? Task.CompletedTask : ServiceLocator.Requests.Get(reward.ImpressionURL, retry: true);

    /// <summary>Returns the picture of the offer, or null if it can't be loaded.</summary>
    public static async Task<Sprite?> LoadPicture(MegaRewardCreative creative) =>
        creative.RectangleImageUrl.Length == 0 ? null : await ServiceLocator.ImageCache.LoadImage(creative.RectangleImageUrl);

    /// <summary>Discards the offers of a placement and requests new ones.</summary>
    public void ClearAndRefreshPlacement(string placement)
    {
        // Done before the lookup, so the offers also go if the placement isn't registered in
        // _placements. In that case nothing new is requested.
        _fetchedRewards.Remove(placement);
        if (_placements.TryGetValue(placement, out var known))
        {
            PrefetchPlacement(known).WrapErrors();
        }
    }

    private async Task PrefetchAll()
    {
        // Works on a copy, because Init can add placements while a request is awaited, and
        // enumerating a dictionary that grows throws an exception.
        foreach (var placement in _placements.Values.ToList())
        {
            // Awaited one by one, so only one request of this loop runs at a time.
            await PrefetchPlacement(placement);
        }
    }

    private async Task PrefetchPlacement(MegaRewardsPlacement placement)
    {
        // Removed before the request, so IsAvailable returns false while it runs and old offers
        // don't survive a failure.
        _fetchedRewards.Remove(placement.Name);
        string? answer = await Ask(placement);
        if (answer is null)
        {
            return;
        }

        if (MegaReward.ParseAll(answer) is { } rewards)
        {
            // An empty list is stored too, but GetLoadedRewardsForPlacement treats it as no
            // offers.
            _fetchedRewards[placement.Name] = new(rewards, placement);
        }
        else
        {
            _log.Error("Failed to parse mega rewards response - top level was not a json object");
        }
    }

    private static async Task<string?> Ask(MegaRewardsPlacement placement)
    {
        var player = GameState.Player;
        // Variant 3 of either experiment is enough to get the sample. The player can be null here,
        // and the request is then made without their details.
        if (player is not null && (IsSample(player, ExperimentNames.MegaRewards) || IsSample(player, ExperimentNames.MegaRewardsV2)))
        {
            _log.Info("Using testing payload");
            return SampleAnswer;
        }

        string address = GameApp.Current.Settings.MegaRewardsAddress + "/v1/rewards";
        var response = await ServiceLocator.Requests.Post(address, Json.Write(MakeRequest(placement, player)), cacheBust: true, retry: true);
        // A failed request and an empty body both become null, which PrefetchPlacement takes as a
        // reason to stop without trying to parse.
        return response is { Success: true, RawText.Length: > 0 } ? response.RawText : null;
    }

    /// <summary>
    /// A player without a variant gets 0, which never matches the sample variant.
    /// </summary>
    private static bool IsSample(Player player, string experiment) => player.GetExperimentVariant(experiment, 0) == SampleVariant;

    private static Dictionary<string, object?> MakeRequest(MegaRewardsPlacement placement, Player? player)
    {
        var identifiers = new Dictionary<string, object?>();
        var attributes = new Dictionary<string, object?>();
        if (player is not null)
        {
            identifiers["app_user_id"] = player.Id;
            // An empty gender or an age of 0 means that the player gave no answer, so the
            // attribute is left out rather than sent empty.
            if (player.MrGender.Length > 0)
            {
                attributes["gender"] = player.MrGender;
            }

            if (player.MrPlayerAge > 0)
            {
                attributes["age"] = player.MrPlayerAge;
            }
        }

        // These identifiers allow the partner to recognize the player outside of the game, so consent is required.
        if (ServiceLocator.Compliance.AllowsAdvertisingId)
        {
            identifiers["gaid"] = Environment.Current.AdvertisingId;
            // The text "None" counts as having no email, just like null or an empty text.
            if (ServiceLocator.UserAccountManager.ActiveAccount?.Email is { Length: > 0 } and not "None" and var email)
            {
                identifiers["email"] = email;
            }
        }

        // Both dictionaries are sent even if they are empty. Without GeoIp data, the address and
        // country are sent as "Unknown".
        return new()
        {
            ["placement_id"] = placement.PlacementKey,
            ["user_ip"] = GameState.GeoIp?.IpRaw ?? "Unknown",
            ["device_type"] = "android",
            ["country_code"] = GameState.GeoIp?.CountryIso ?? "Unknown",
            ["language_code"] = Environment.Current.DeviceLanguageApproximate,
            ["identifiers"] = identifiers,
            ["attributes"] = attributes,
        };
    }
}
