/*
 * Shows either the followed players or the followers, depending on the selected tab. Selecting a
 * tab and changing a follow status both lead to RefreshUI, which reads the ids from the player's
 * own profile, loads the profiles that are not cached, and then fills the rows. Rows call back
 * into Follow for their buttons.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lists the players whom the player follows, and the player's followers.</summary>
public sealed class DebugFollowersDialog : BaseDialog
{
    public StateSwitch FollowingTab = null!;
    public StateSwitch FollowerTab = null!;
    public TextLabel TotalText = null!;
    public RecyclingList ListContainer = null!;
    public DebugFollowersListItem DebugFollowersListItemTemplate = null!;

    private bool _isFollowingTabActive;

    public static void Display() => new DebugFollowersDialogParams().Show<DebugFollowersDialogParams>();

    public void SelectTab(bool isFollowing)
    {
        _isFollowingTabActive = isFollowing;
        RefreshUI().WrapErrors();
    }

    /// <summary>Loads missing player names and updates the list.</summary>
    public async Task RefreshUI()
    {
        // Kept in a local because the tab can change during the wait below.
        bool isFollowing = _isFollowingTabActive;
        var profiles = ServiceLocator.Social.Profiles;
        FollowingTab.SetState(isFollowing ? "selected" : "unselected");
        FollowerTab.SetState(isFollowing ? "unselected" : "selected");
        // A copy, so later changes to the profile don't affect this refresh. Without an own
        // profile the list is empty and the total is 0.
        List<long> players = [.. (isFollowing ? profiles.Me?.FollowingPlayerIds : profiles.Me?.FollowerPlayerIds) ?? []];
        TotalText.Text = $"Total: {players.Count}";
        var unknown = players.FindAll(id => !profiles.HasPlayerProfileCached(id));
        if (unknown.Count > 0)
        {
            await WhileOpen(profiles.LoadPlayerProfiles(unknown));
        }

        // If the developer switched tabs while names were loading, this result is outdated. The
        // refresh started by that switch fills the list instead.
        if (isFollowing == _isFollowingTabActive)
        {
            ListContainer.Show(players, DebugFollowersListItemTemplate, (row, id) => row.Setup(this, isFollowing, id));
        }
    }

    /// <summary>Follows or unfollows a player.</summary>
    public async Task Follow(long playerId, bool isFollowing)
    {
        await WhileOpen(ServiceLocator.Social.UpdateFollowingStatus(isFollowing, playerId, sendPushNotif: false));
        // Rebuilds the rows, since the change affects the total and the follow texts.
        await RefreshUI();
    }

    protected override void Show() => SelectTab(isFollowing: true);

    private void OnFollowingTabClicked() => SelectTab(isFollowing: true);

    private void OnFollowerTabClicked() => SelectTab(isFollowing: false);

    private async Task OnAddFollowingClicked()
    {
        // No number means no change.
        if (await NumberEntry.Ask<long>() is { } id)
        {
            await Follow(id, isFollowing: true);
        }
    }
}
