using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

// Temporary discounts on resources. If a resource has several, they apply one after the other, starting with the highest.
public sealed partial class Player
{
    public void GrantResourceDiscount(int etid, int percentage, DateTime commandTime, int expirationSeconds, GrantContext? grantContext) =>
        GrantResourceDiscount(GetEntityTemplateById(etid), percentage, commandTime, expirationSeconds, grantContext);

    /// <summary>Adds a discount. It starts after all equal or higher discounts, and extends the lower ones by its duration.</summary>
    public void GrantResourceDiscount(
        EntityTemplate? et, int percentage, DateTime commandTime, int expirationSeconds, GrantContext? grantContext)
    {
        if (expirationSeconds <= 0 || FindResource(et) is null)
        {
            return;
        }

        var now = Timestamp.FromDateTime(GameTime.Now);
        var running = DiscountedResources.Where(d => d.ExpiresAt > now).ToList();
        DiscountedResources.Clear();
        DiscountedResources.AddRange(running);

        var duration = Duration.FromTimeSpan(TimeSpan.FromSeconds(expirationSeconds));
        var start = Timestamp.FromDateTime(commandTime);
        foreach (var discount in running.Where(d => d.EntityTemplateId == et!.EntityTemplateId).OrderByDescending(d => d.DiscountPercentage))
        {
            if (discount.DiscountPercentage < percentage)
            {
                discount.ExpiresAt += duration;
            }
            else
            {
                start = discount.ExpiresAt;
            }
        }

        if (grantContext is not null)
        {
            var props = grantContext.GetAdditionalStatsProperties();
            props[StatsProp.source] = grantContext.GetStatString();
            props[StatsProp.entity_template_name] = EntityTemplateManager.GetEntityTemplateName(et);
            props[StatsProp.discount_percentage] = percentage;
            props[StatsProp.duration_seconds] = expirationSeconds;
            Stats.Count(StatsAction.discount_granted, props);
        }

        DiscountedResources.Add(new DiscountedResource
        {
            EntityTemplateId = et!.EntityTemplateId,
            DiscountPercentage = percentage,
            ExpiresAt = start + duration,
        });
    }

    /// <summary>Returns the current discount in percent, or 0 if there is none.</summary>
    public int GetResourceDiscount(int resourceEtid) =>
        RunningDiscounts(resourceEtid).Select(d => d.DiscountPercentage).DefaultIfEmpty(0).Max();

    /// <summary>Applies the current discount to a price. The result is at least 1.</summary>
    public int Discount(int resourceEtid, int price) =>
        GetResourceDiscount(resourceEtid) is > 0 and var percentage && price > 0 ? Math.Max(1, (int)Math.Ceiling(price * (100 - percentage) / 100.0)) : price;

    /// <summary>Returns the active discounts, sorted by percentage (highest first) and then by expiry.</summary>
    public List<DiscountedResource> GetResourceDiscounts(int etid) =>
        [.. RunningDiscounts(etid).OrderByDescending(d => d.DiscountPercentage).ThenBy(d => d.ExpiresAt.Seconds)];

    private IEnumerable<DiscountedResource> RunningDiscounts(int etid)
    {
        var now = Timestamp.FromDateTime(GameTime.Now);
        return DiscountedResources.Where(d => d.EntityTemplateId == etid && d.ExpiresAt > now);
    }
}
