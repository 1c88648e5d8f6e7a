namespace Studio.Game;

/// <summary>The topics of canned messages.</summary>
public enum ChatMessageSubType
{
    None,
    PurchaseExtraTeamEventScores,
}
