using System.Collections;

namespace Studio.Game;

/// <summary>A new level is celebrated.</summary>
internal sealed class LevelUpEndPart : MatchEndPart
{
    public override bool IsDue => LevelUpDialog.HasUnseenLevelUp(out int _);

    public override IEnumerator Show()
    {
        yield return LevelUpDialog.DisplayIfDue();
    }
}
