using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>Returns the current and the next campaigns, which games request when they start.</summary>
internal sealed class LiveOpsCalendar(IConfiguration configuration)
{
    /// <summary>The number of dates that are sent for each campaign, so that games that stay open needn't ask again.</summary>
    private const int Told = 3;

    private const long IdsPerCampaign = 1_000_000;

    private readonly Dictionary<long, Campaign> _campaigns = ServiceData.ReadNumbered<Campaign>(configuration, "live-ops.json", campaign => campaign.Number);

    public JsonObject ToJson(long now) => new()
    {
        ["Catalog"] = new JsonObject { ["LiveOpsEvents"] = new JsonArray([.. _campaigns.Values.SelectMany(campaign => List(campaign, now))]) },
    };

    private static IEnumerable<JsonNode> List(Campaign campaign, long now)
    {
        // The campaign that began last may still be running.
        long next = Math.Max(0, (now - campaign.FirstOn) / campaign.EverySeconds);
        for (long time = next; time < next + Told; time++)
        {
            long start = campaign.FirstOn + (time * campaign.EverySeconds);
            yield return new JsonObject
            {
                ["UniqueId"] = (campaign.Number * IdsPerCampaign) + time,
                ["StartsOn"] = start,
                ["EndsOn"] = start + campaign.LastsSeconds,
                ["TemplateName"] = campaign.TemplateName,
                ["Configuration"] = new JsonObject { ["Effects"] = campaign.Effects.DeepClone() },
            };
        }
    }
}
