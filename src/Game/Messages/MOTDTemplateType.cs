namespace Studio.Game;

/// <summary>How the page of a message looks.</summary>
public enum MOTDTemplateType
{
    Image = 0,
    Body = 1,
    RewardedBody = 2,
    ImageRewardedBody = 3,
}
