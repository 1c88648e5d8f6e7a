namespace Studio.Game;

/// <summary>The layouts of a message's page.</summary>
public enum MOTDTemplateType
{
    Image = 0,
    Body = 1,
    RewardedBody = 2,
    ImageRewardedBody = 3,
}
