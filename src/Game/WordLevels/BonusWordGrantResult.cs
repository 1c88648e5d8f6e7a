namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>The reward for the bonus words of a level, and the limits that were reached.</summary>
    public sealed class BonusWordGrantResult
    {
        /// <summary>Null if no reward is due.</summary>
        public Grant? Grant { get; set; }

        public bool AtLevelCap { get; set; }

        public bool ExceededLevelCap { get; set; }

        public bool AtDailyCap { get; set; }

        public bool ExceededDailyCap { get; set; }
    }
}
