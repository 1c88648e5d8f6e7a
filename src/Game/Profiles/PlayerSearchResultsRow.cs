using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a player who was found. A tap begins a match with them.</summary>
public sealed class PlayerSearchResultsRow : ListCellItem
{
    public PlayerProfileWidget PlayerProfile = null!;
    public TextLabel OpponentNameLabel = null!;

    /// <summary>What tells players of one name apart.</summary>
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
        PlayerSuffixLabel.SceneObject.SetActive(profile.ScreenNameSuffix.Length > 0);
        PlayerProfile.Setup(profile);
        Refresh();
    }

    /// <summary>Players come and go.</summary>
    public override void Refresh()
    {
        var profile = Row.LoadedProfile;
        OnlineState.SafeSetActive(profile.IsBot ? ServiceLocator.Matches.IsBotOnline(profile.PlayerId) : ServiceLocator.Social.Chat.IsPlayerOnline(profile.PlayerId));
    }

    private async Task OnStartTapped()
    {
        if (StartButtonGO.ActiveSelf && await ServiceLocator.Zomper.BeginPlayMatchWithPlayer(Row.LoadedProfile, "find_friend"))
        {
            Row.ParentDialog.SetMatchStarted();
            Row.ParentDialog.Close();
        }
    }
}
