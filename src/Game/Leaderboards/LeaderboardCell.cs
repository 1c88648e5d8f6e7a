using Studio.Engine;

namespace Studio.Game;

/// <summary>A player's row on a leaderboard. A tap opens the profile.</summary>
public sealed class LeaderboardCell : ListCellItem
{
    /// <summary>How many rows are visible above the player's own.</summary>
    private const int PlayersAbove = 3;

    public TextLabel Ranklabel = null!;

    /// <summary>The medal of the first three places, which replaces the number.</summary>
    public Picture Medal = null!;

    public SceneObject MeBackground = null!;
    public SceneObject NormalBackground = null!;
    public PlayerProfileWidget ProfileWidget = null!;
    public TextLabel ScoreLabel = null!;

    private LeaderboardRecord Record => ((LeaderboardCellData)Data!).Record;

    /// <summary>Fills a list and scrolls to the player's own row.</summary>
    public static void Fill(ScrollingListView list, List<LeaderboardRecord> places)
    {
        list.Populate(places.Select(place => new LeaderboardCellData { Record = place }));
        int mine = places.FindIndex(place => place.PlayerId == GameState.Player.Id);
        if (mine > PlayersAbove)
        {
            list.SnapToCell(mine - PlayersAbove);
        }
    }

    public override void OnNewDataReceived()
    {
        bool isMe = Record.PlayerId == GameState.Player.Id;
        MeBackground.SetActive(isMe);
        NormalBackground.SetActive(!isMe);
        Ranklabel.Text = "#" + StringUtils.FormatNumber(Record.Position + 1);
        UIUtils.ShowMedal(Medal, Ranklabel, Record.Position + 1);
        ScoreLabel.Text = PlayerProfile.DescribeLevel(Record.Score);
        if (isMe)
        {
            ProfileWidget.SetupAsMe();
        }
        else
        {
            ProfileWidget.Setup(Record.LoadedProfile);
        }
    }

    private Task OnProfileClicked() => PlayerDetailsDialog.Display(Record.LoadedProfile!);
}
