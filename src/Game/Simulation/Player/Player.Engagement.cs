namespace Studio.Game;

// Factors that adjust goals and prices to how much the player plays. Once calculated, the factor for a value is kept.
public sealed partial class Player
{
    /// <summary>
    /// Gets the stored factor for a value, or calculates a new one. New factors are stored by a command, so if this is called within a command, they
    /// are only available in the next batch.
    /// </summary>
    public bool TryGetEngagementModValue(int engagementModEtid, string uniqueValueId, out float value, bool forceRefresh)
    {
        if (!forceRefresh && EngagementModValues.TryGetValue(uniqueValueId, out value))
        {
            return true;
        }

        value = 0;
        var et = ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateById(engagementModEtid);
        if (et?.Components?.EngagementMod?.TryGetValue(out value) != true)
        {
            return false;
        }

        SetEngagementModValueCommand.Create(uniqueValueId, value).Enqueue().WrapErrors();
        return true;
    }

    public int GetValueModifiedByEngagement(int baseValue, int engagementModEtid, string uniqueValueId) =>
        TryGetEngagementModValue(engagementModEtid, uniqueValueId, out float value, forceRefresh: false)
            ? (int)MathF.Round(value * baseValue)
            : baseValue;

    public float GetValueModifiedByEngagement(float baseValue, int engagementModEtid, string uniqueValueId) =>
        TryGetEngagementModValue(engagementModEtid, uniqueValueId, out float value, forceRefresh: false) ? value * baseValue : baseValue;

    public void ForceRefreshEngagementModValue(int engagementModEtid, string uniqueValueId) =>
        TryGetEngagementModValue(engagementModEtid, uniqueValueId, out _, forceRefresh: true);

    /// <summary>Completes when the factor has been deleted.</summary>
    public Task ClearEngagementModValue(string uniqueValueId) => ClearEngagementModValueCommand.Create(uniqueValueId).Enqueue();
}
