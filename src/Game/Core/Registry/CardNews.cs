namespace Studio.Game;

/// <summary>What a card on the home screen has for the player now, the most wanted last.</summary>
public enum CardNews
{
    /// <summary>Nothing more for today: the card stays, but doesn't come up by itself.</summary>
    Rests,

    /// <summary>The player can go on there.</summary>
    Open,

    /// <summary>Something has been won, and waits to be taken.</summary>
    Prize,
}
