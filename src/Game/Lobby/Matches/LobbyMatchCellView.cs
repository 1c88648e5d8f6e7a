using Studio.Engine;
using static Studio.Game.LobbyMatchCellData;

namespace Studio.Game;

/// <summary>A match in the match list, with the opponent, the score, whose turn it is, and the time of the last move.</summary>
public sealed partial class LobbyMatchCellView : BaseScrollerCellView<LobbyMatchCellData>
{
    public StateSwitch MainStateSwitch = null!;
    public PlayerProfileWidget PlayerProfile = null!;
    public TextLabel DescriptionLabel = null!;
    public Panel ScoreChip = null!;
    public TextLabel ScoreLabel = null!;
    public SceneObject WinsContainer = null!;
    public TextLabel WinsText = null!;
    public TextLabel TimeText = null!;

    /// <summary>Shown while the opponent is online.</summary>
    public SceneObject OnlineState = null!;

    private readonly Pulse _looks = new(1);

    private Match Match => data!.match;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        if (data is null)
        {
            return;
        }

        var state = Match.DeserializedGameState;
        PlayerProfile.SetupAsOpponent(Match.UniqueId);
        MainStateSwitch.SetState(data.status switch
        {
            Status.PlayerCanPlay => Match.Status == Match.MatchStatus_Complete ? "ended" : "player_turn",
            Status.WaitingForOpponent => "opponent_turn",
            _ => Match.CanBePlayedAgain ? "completed" : "over",
        });
        DescriptionLabel.Text = Describe(state);
        ShowScores(state);
        ScoreChip.Style = App.Styles.Get<SurfaceStyle>(data.status == Status.Completed && HasWon(state) ? "chip-green" : "chip-light");
        ShowWins();
        ShowTime();
    }

    protected override void Update()
    {
        if (data is not null && _looks.Beats())
        {
            ShowTime();
        }
    }

    /// <summary>Shows the same score as the table would: without the turns that the player hasn't seen yet.</summary>
    private void ShowScores(MatchGameState? state)
    {
        var rounds = state is null ? null : ScoreboardRounds.Of(Match, ZomperGameManager.HasTurnToShow(Match));
        ScoreLabel.Text = FormatPair(rounds?.PlayerTotal ?? 0, rounds?.OpponentTotal ?? 0);
    }

    /// <summary>Shows how often the players have beaten each other.</summary>
    private void ShowWins()
    {
        var (mine, theirs) = Match.Wins;
        WinsContainer.SetActive(mine + theirs > 0);
        WinsText.Text = FormatPair(mine, theirs);
    }

    /// <summary>Shows the time of the last move, or the time that is left if the match expires soon.</summary>
    private void ShowTime()
    {
        var matches = ServiceLocator.Matches;
        int left = Match.SecondsToMove;
        bool isUrgent = left is > 0 and < int.MaxValue && matches.ExpiresSoon(Match);
        TimeText.Text = isUrgent
            ? Loc.alize("match_time_left", "time", StringUtils.FormatTime(TimeSpan.FromSeconds(left), 2))
            : StringUtils.FormatAgo(Match.LastMoveOn);
        OnlineState.SetActive(matches.IsMatchPlayerOnline(Match, Match.OpponentId));
    }

    private static string FormatPair(int mine, int theirs) => $"{StringUtils.FormatNumber(mine)} : {StringUtils.FormatNumber(theirs)}";

    private Task OnPlayClicked() => ServiceLocator.Zomper.BeginPlayMatch(Match.UniqueId, "lobby_row");

    private Task OnRematch() => ServiceLocator.Zomper.BeginRematch(Match, "lobby_row");

    private async Task OnConcedeClicked()
    {
        var (match, list) = (Match, data!.LobbyScrollerView);
        bool isCancel = match.TurnCount < 2;
        string key = isCancel ? "cancel_confirm_" : "concede_confirm_";
        bool isSure = await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Warning,
            Loc.alize(LocalizationSheet.Embedded, key + "header"),
            Loc.alize(LocalizationSheet.Embedded, key + "body"),
            Loc.alize(LocalizationSheet.Embedded, key + "btn"),
            isCancel ? Loc.alize(LocalizationSheet.Embedded, "no") : "");
        if (isSure)
        {
            // Another match may have expired meanwhile and ended the season. Conceding first would discard that news.
            await ServiceLocator.Zomper.TellOfSeasons();
            bool isEarly = !LobbyScrollerView.HasAcceptedMatch(match) || (match.IsBotMatch && isCancel);
            await ServiceLocator.Zomper.ConcedeMatch(match, isEarly, isCancel, timedout: false);
            if (list.Exists())
            {
                list.SetMatchesDirty();
                if (LobbyScreenView.Current is not null)
                {
                    await ServiceLocator.Zomper.TellOfSeasons();
                }
            }
        }
    }
}
