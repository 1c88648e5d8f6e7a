namespace Studio.Game;

/// <summary>What a card on the home screen has for the player now, in ascending priority.</summary>
public enum CardNews
{
    /// <summary>Nothing more today. The card stays in the carousel, but doesn't move to the front by itself.</summary>
    Rests,

    /// <summary>The player can continue there.</summary>
    Open,

    /// <summary>A prize is waiting to be claimed.</summary>
    Prize,
}
