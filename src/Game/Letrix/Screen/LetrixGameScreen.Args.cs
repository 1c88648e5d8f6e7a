namespace Studio.Game;

/// <summary>The screen on which one board is played.</summary>
public sealed partial class LetrixGameScreen : ScreenView
{
    /// <summary>The board to play.</summary>
    public sealed class Args
    {
        public int gameBoardEtid { get; set; }

        /// <summary>A step of a quest, which brings no reward and counts nowhere.</summary>
        public bool isProgressionQuest { get; init; }
    }
}
