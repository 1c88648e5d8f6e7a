namespace Studio.Game;

/// <summary>Something that has happened to an advert.</summary>
public sealed record AdNotice(AdNoticeKind Kind, AdFormat Format, string AdUnitId, AdInfo? Info = null, AdError? Error = null);
