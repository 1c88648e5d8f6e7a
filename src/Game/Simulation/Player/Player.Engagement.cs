namespace Studio.Game;

// Factors by which goals and prices follow how much the player plays. The first one computed under a name stays.
public sealed partial class Player
{
    /// <summary>The factor stored under a name, or a new one. It is stored by a command, so within a command from the next batch on.</summary>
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

    /// <summary>Ends when the factor is gone.</summary>
    public Task ClearEngagementModValue(string uniqueValueId) => ClearEngagementModValueCommand.Create(uniqueValueId).Enqueue();
}
