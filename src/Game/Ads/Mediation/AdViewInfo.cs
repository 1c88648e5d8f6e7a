namespace Studio.Game;

/// <summary>An advert that was shown, but whose revenue hasn't been reported yet.</summary>
internal sealed record AdViewInfo(string AdUnitId, string Trigger, string ViewId);
