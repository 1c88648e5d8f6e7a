/*
 * Binds one search result to a list row. OnNewDataReceived fills the whole row and ends with
 * Refresh, which touches only the online marker and can therefore run again without setting up the
 * picture. A tap on the start button begins a match and, if that succeeds, closes the dialog
 * around the row.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A player in the search results, with a button to start a match.</summary>
public sealed class PlayerSearchResultsRow : ListCellItem
{
    public PlayerProfileWidget PlayerProfile = null!;
    public TextLabel OpponentNameLabel = null!;

    /// <summary>Distinguishes players with the same name.</summary>
    public TextLabel PlayerSuffixLabel = null!;

    public SceneObject StartButtonGO = null!;
    public SceneObject? OnlineState;
    public SceneObject YouState = null!;

    private PlayerSearchResultsData Row => (PlayerSearchResultsData)Data!;

    public override void OnNewDataReceived()
    {
        var profile = Row.LoadedProfile;
        bool isMe = profile.PlayerId == GameState.Player.Id;
        StartButtonGO.SetActive(!isMe);
        YouState.SetActive(isMe);
        OpponentNameLabel.Text = profile.ScreenNameWithoutSuffix;
        PlayerSuffixLabel.Text = profile.ScreenNameSuffix;
        // The suffix is empty if the name has no "#", and its label is then hidden.
        PlayerSuffixLabel.SceneObject.SetActive(profile.ScreenNameSuffix.Length > 0);
        PlayerProfile.Setup(profile);
        Refresh();
    }

    /// <summary>Updates the online status.</summary>
    public override void Refresh()
    {
        var profile = Row.LoadedProfile;
        OnlineState.SafeSetActive(profile.IsBot ? ServiceLocator.Matches.IsBotOnline(profile.PlayerId) : ServiceLocator.Social.Chat.IsPlayerOnline(profile.PlayerId));
    }

    private async Task OnStartTapped()
    {
        // The button is inactive in the player's own row, so no match against oneself can start
        // here.
        if (StartButtonGO.ActiveSelf && await ServiceLocator.Zomper.BeginPlayMatchWithPlayer(Row.LoadedProfile, "find_friend"))
        {
            Row.ParentDialog.SetMatchStarted();
            Row.ParentDialog.Close();
        }
    }
}
