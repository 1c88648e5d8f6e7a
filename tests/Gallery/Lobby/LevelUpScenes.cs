/*
 * Shows the dialog for a new level over the lobby, with two rewards the player hasn't seen yet.
 */
using Studio.Game;

namespace Studio.Gallery;

public static class LevelUpScenes
{
    public static void Level() => SampleGame.OverLobby(() =>
    {
        // The seen index is one below the reached index, so exactly one level is still to be
        // announced.
        var state = new LevelState { LevelIndex = 4, XpInLevel = 10, SeenLevelIndex = 3 };
        state.UnseenGrants.Add(new Grant { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.ResourceSwap, GrantAmount = 1 });
        state.UnseenGrants.Add(new Grant { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = 10 });
        GameState.Player.LevelState[LevelManager.PlayerLevelConfig] = state;
        LevelUpDialog.Display(LevelManager.PlayerLevelConfig).WrapErrors();
    });
}
