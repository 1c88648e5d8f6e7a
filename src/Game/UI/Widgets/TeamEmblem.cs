using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the emblem of a team; without one it hides.</summary>
public sealed class TeamEmblem : Component
{
    public SceneObject TeamIconHolder = null!;

    /// <param name="guildId">The team; 0 for none.</param>
    public async Task LoadEmblem(long guildId, string? teamEmblem)
    {
        TeamIconHolder.DestroyAllChildren();
        bool isShown = guildId > 0 && !string.IsNullOrEmpty(teamEmblem);
        SceneObject.SetActive(isShown);
        if (isShown)
        {
            await UIUtils.LoadEmblem(teamEmblem, TeamIconHolder);
        }
    }
}
