namespace Studio.Game;

/// <summary>What ready-made words are about.</summary>
public enum ChatMessageSubType
{
    None,
    PurchaseExtraTeamEventScores,
}
