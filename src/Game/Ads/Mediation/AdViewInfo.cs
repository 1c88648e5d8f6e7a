namespace Studio.Game;

/// <summary>An advert that was shown, and whose earnings are still to be told.</summary>
internal sealed record AdViewInfo(string AdUnitId, string Trigger, string ViewId);
