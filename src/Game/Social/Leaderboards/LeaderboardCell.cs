using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a player's place on a board. A tap tells more of the player.</summary>
public sealed class LeaderboardCell : ListCellItem
{
    /// <summary>So many others are seen above the player.</summary>
    private const int PlayersAbove = 3;

    private static readonly string[] _medals = ["icons/1st-place-medal", "icons/2nd-place-medal", "icons/3rd-place-medal"];

    public TextLabel Ranklabel = null!;

    /// <summary>For the first three, in place of the number.</summary>
    public Picture Medal = null!;

    public SceneObject MeBackground = null!;
    public SceneObject NormalBackground = null!;
    public PlayerProfileWidget ProfileWidget = null!;
    public TextLabel ScoreLabel = null!;

    private LeaderboardRecord Record => ((LeaderboardCellData)Data!).Record;

    /// <summary>Shows places in a list, in which the player finds the own one at once.</summary>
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
        bool hasMedal = Record.Position < _medals.Length;
        Medal.SceneObject.SetActive(hasMedal);
        Ranklabel.SceneObject.SetActive(!hasMedal);
        Ranklabel.Text = string.Create(CultureInfo.CurrentCulture, $"#{Record.Position + 1:N0}");
        if (hasMedal)
        {
            Medal.SafeSetSprite(_medals[Record.Position]);
        }

        ScoreLabel.Text = Loc.alize("level_label", "levelNum", Math.Max(1, Record.Score).ToString("N0", CultureInfo.CurrentCulture));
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
