/*
 * Shows one of four views: the offline notice, the ranked friends, or one of two offers for
 * players without friends. Display draws at once from the friends already known, and Update then
 * starts a Refresh on the beats of _looks. Refresh and a successful Facebook connection both end
 * in ShowFriends, which picks the view anew.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Ranks the player among their friends. Without friends, offers to connect or invite some.</summary>
public sealed class LeaderboardFriendsTab : TabContent
{
    public ScrollingListView FriendContents = null!;
    public SceneObject ConnectedWithNoFriends = null!;
    public SceneObject NotConnected = null!;

    /// <summary>Shown while offline, since the friends can't be loaded then.</summary>
    public SceneObject Offline = null!;

    private readonly Pulse _looks = new(30);

    public override void Display()
    {
        base.Display();
        FriendContents.Init();
        ShowFriends();
        _looks.Hurry();
    }

    /// <summary>Regularly checks for new friends while the tab is open.</summary>
    protected override void Update()
    {
        if (_looks.Beats() && !ServiceLocator.Social.IsOffline)
        {
            Refresh().WrapErrors();
        }
    }

    private Task OnInviteClicked() => InviteFriendDialog.Display();

    private async Task Refresh()
    {
        var social = ServiceLocator.Social;
        // Taken before the await, to compare with the friends afterwards. The list is refilled
        // only on a difference, because Fill can snap it back to the player's row while they are
        // scrolling.
        string known = Describe(social);
        await (social.SocialNetworks.Facebook?.RefreshFriends(Environment.Current.FacebookTokenPermissions) ?? Task.CompletedTask);
        // The tab may have been destroyed during the await, so this is checked before its objects
        // are touched.
        if (!IsDestroyed && Describe(social) != known)
        {
            ShowFriends();
        }
    }

    /// <summary>
    /// A change of id, name or level makes the text differ; other changes to a friend don't cause a
    /// redraw.
    /// </summary>
    private static string Describe(SocialManager social) =>
        string.Join('\n', social.Friends.GetAllFriends().Values.Select(friend => $"{friend.PlayerId} {friend.ScreenName} {friend.Level}"));

    private void ShowFriends()
    {
        var social = ServiceLocator.Social;
        bool isConnected = social.SocialNetworks.Facebook?.IsConnected == true;
        // The order decides: offline hides even known friends, and known friends are listed even
        // without a Facebook connection.
        var shown = social.IsOffline ? Offline
            : social.Friends.FriendCount > 0 ? FriendContents.SceneObject
            : isConnected ? ConnectedWithNoFriends
            : NotConnected;
        UIUtils.ShowOnly(shown, Offline, FriendContents.SceneObject, ConnectedWithNoFriends, NotConnected);
        if (shown == FriendContents.SceneObject)
        {
            LeaderboardCell.Fill(FriendContents, Rank(social));
        }
    }

    /// <summary>
    /// The player is filtered out of the friends and appended once, with the level from the game
    /// state. The sort is stable, so friends on the same level come first: with friends at 9 and 12
    /// and the player at 9, the player gets position 2, counted from 0.
    /// </summary>
    private static List<LeaderboardRecord> Rank(SocialManager social) =>
    [
        .. social.Friends.GetAllFriends().Values.Where(friend => !friend.IsMe).Select(friend => (Profile: friend, friend.Level))
            .Append((Profile: social.Profiles.Me!, Level: GameState.Player.PlayerLevel))
            .OrderByDescending(player => player.Level)
            .Select((player, i) => new LeaderboardRecord { PlayerId = player.Profile.PlayerId, LoadedProfile = player.Profile, Score = player.Level, Position = i }),
    ];

    private async Task OnFacebookConnectClicked()
    {
        if (await MeetingPlace.Connect())
        {
            await AlertDialog.Display(Loc.alize("fb_connect_success_title"), Loc.alize("fb_connect_success_body"), systemLayer: true);
            if (!IsDestroyed)
            {
                ShowFriends();
            }
        }
    }
}
