/*
 * Shows one player of the followers dialog and both directions of the relationship. Setup fills
 * the row from cached profiles, and the buttons go through the dialog, whose refresh then sets up
 * the rows again.
 */
using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The row of a followed player or a follower.</summary>
public sealed class DebugFollowersListItem : Component
{
    /// <summary>"following" or "follower".</summary>
    public StateSwitch FollowingSwitch = null!;

    public TextLabel PidLabel = null!;
    public TextLabel NameLabel = null!;
    public TextLabel FollowingLabel = null!;
    public TextLabel FollowerLabel = null!;
    public SceneObject FollowBackContainer = null!;

    /// <summary>
    /// Set in Setup together with the player id. The button handlers need both, so Setup must run
    /// first.
    /// </summary>
    private DebugFollowersDialog _dialog = null!;
    private long _playerId;

    public void Setup(DebugFollowersDialog dialog, bool isFollowing, long playerId)
    {
        (_dialog, _playerId) = (dialog, playerId);
        var profiles = ServiceLocator.Social.Profiles;
        // Needs the player's own profile. The dialog takes its ids from that profile, so there are
        // no rows without it.
        bool followsMe = profiles.Me!.FollowerPlayerIds.Contains(playerId);
        bool isFollowed = profiles.Me.FollowingPlayerIds.Contains(playerId);
        FollowingSwitch.SetState(isFollowing ? "following" : "follower");
        PidLabel.Text = playerId.ToString(CultureInfo.InvariantCulture);
        NameLabel.Text = profiles.GetCachedProfile(playerId)?.ScreenName ?? "unknown";
        FollowingLabel.Text = followsMe ? "player does follow you back" : "player does not follow you back";
        FollowerLabel.Text = isFollowed ? "you follow this player" : "you do not follow this player";
        // Offered only in the follower tab, and only for players who are not followed yet.
        FollowBackContainer.SetActive(!isFollowing && !isFollowed);
    }

    private Task OnUnFollowClicked() => _dialog.Follow(_playerId, isFollowing: false);

    private Task OnFollowBackClicked() => _dialog.Follow(_playerId, isFollowing: true);
}
