namespace Studio.Game;

/// <summary>An event of an advert.</summary>
public sealed record AdNotice(AdNoticeKind Kind, AdFormat Format, string AdUnitId, AdInfo? Info = null, AdError? Error = null);
