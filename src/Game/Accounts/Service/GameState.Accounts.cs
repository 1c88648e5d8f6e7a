namespace Studio.Game;

public static partial class GameState
{
    /// <summary>The account that was identified at the start of the game. Null before.</summary>
    public static UserAccount? UserAccount { get => Values.UserAccount; set => Values.UserAccount = value; }

    /// <summary>The game account of <see cref="UserAccount"/> in this app.</summary>
    public static GameAccount? GameAccount { get => Values.GameAccount; set => Values.GameAccount = value; }
}
