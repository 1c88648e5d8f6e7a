/*
 * Shows a name and a face for a player id, a profile known by id, or a local opponent. Setup goes
 * through Load, which asks the profile cache first and fetches only what is missing. The faces all
 * pass through ShowFace, which empties the avatar before it loads the next one. Loading runs in
 * the background, so callers return before the picture is there.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A player's face with his name.</summary>
public sealed class PlayerProfileWidget : Component
{
    public RoundAvatar? Avatar;
    public TextLabel? NameLabel;

    /// <summary>The one who teaches the game plays the first match, too.</summary>
    private const string PracticeBotIcon = "fox";

    /// <summary>
    /// Number of the latest request. Load compares it after waiting, to see whether a newer one has
    /// come.
    /// </summary>
    private int _showing;

    public void SetupAsMe() => Setup(GameState.Player.Id);

    /// <summary>Shows whom the player plays against.</summary>
    public void SetupAsOpponent(string matchId)
    {
        var match = ServiceLocator.Zomper.GetMatch(matchId);
        // Practice is checked first, so the bot's own name and face win over any opponent name
        // stored in the match.
        if (match?.LocalMatch?.LocalMatchType == LocalMatchType.Practice)
        {
            Show(Loc.alize("practice_bot_name"), PracticeBotIcon).WrapErrors();
        }
        else if (match?.LocalMatch is { OpponentName.Length: > 0 } local)
        {
            Show(local.OpponentName, local.OpponentIcon).WrapErrors();
        }
        else
        {
            // Without a match there is no opponent id, and -1 is looked up instead.
            Setup(match?.OpponentId ?? -1);
        }
    }

    /// <summary>Shows one of the game's own faces in place of the player's, until the next setup.</summary>
    public void SetProfilePicture(string icon)
    {
        // Makes a Load that still waits for its profile give up, so it can't replace this picture.
        _showing++;
        ShowFace(face => UIUtils.LoadCannedAvatarIcon(icon, face)).WrapErrors();
    }

    public void Setup(long playerId) => Load(playerId).WrapErrors();

    private async Task Load(long playerId)
    {
        int showing = ++_showing;
        var profiles = ServiceLocator.Social?.Profiles;
        var profile = profiles?.GetCachedProfile(playerId);
        // Without the social service nothing is fetched; the profile stays null and the anonymous
        // face is used.
        if (profile is null && profiles is not null)
        {
            await profiles.LoadPlayerProfiles([playerId]);
            profile = profiles.GetCachedProfile(playerId);
        }

        // While the profile was loading, the widget may have been destroyed or given someone else.
        // If Load(5) waits and Load(8) starts, only 8 still matches the counter.
        if (showing == _showing && !IsDestroyed)
        {
            NameLabel.SafeSetText(PlayerProfile.GetDisplayName(profile));
            await ShowFace(face => profile is null ? UIUtils.LoadAnonIcon(face) : UIUtils.LoadPlayerProfileIcon(profile, face));
        }
    }

    private async Task Show(string name, string icon)
    {
        NameLabel.SafeSetText(name);
        await ShowFace(face => UIUtils.LoadCannedAvatarIcon(icon, face));
    }

    private async Task ShowFace(Func<SceneObject, Task<SceneObject?>> load)
    {
        if (Avatar is not null)
        {
            // Both the sprite and the child objects go, since the loader gets the face object as
            // the place for the new picture.
            Avatar.Face.Sprite = null;
            Avatar.Face.SceneObject.DestroyAllChildren();
            await load(Avatar.Face.SceneObject);
        }
    }
}
