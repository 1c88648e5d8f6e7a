namespace Studio.Game;

public static partial class GameState
{
    /// <summary>The account that was identified when the game started; null before.</summary>
    public static UserAccount? UserAccount { get => Values.UserAccount; set => Values.UserAccount = value; }

    /// <summary>The player's part of <see cref="UserAccount"/> in this app.</summary>
    public static GameAccount? GameAccount { get => Values.GameAccount; set => Values.GameAccount = value; }
}
