using Studio.Engine;
using static Studio.Game.LobbyMatchCellData;

namespace Studio.Game;

/// <summary>
/// The match list: first the matches in which it is the player's turn, then those that wait for the opponent, then the finished ones.
/// </summary>
public sealed partial class LobbyScrollerView : Component
{
    /// <summary>The carousel with the features' cards.</summary>
    public LobbyCarouselView CarouselTemplate = null!;

    /// <summary>Shown while the player has no matches.</summary>
    public EmptyScrollerCellView NoActiveMatchesTemplate = null!;

    public LobbyHeaderCellView HeaderTemplate = null!;
    public LobbyCompletedHeaderCellView CompletedHeaderTemplate = null!;
    public LobbyMatchCellView MatchTemplate = null!;
    public LobbyFeaturesCellView FeaturesTemplate = null!;

    /// <summary>At least this many matches stay visible. Cards are below them if there isn't enough space above.</summary>
    private const int SeenMatches = 3;

    private readonly List<BaseScrollerCellData> _cellDatas = [];
    private readonly Pulse _looks = new(1);
    private List<CarouselItemType> _cards = [];
    private List<OpenEvent> _features = [];
    private bool _isReloading;
    private float _room;

    /// <summary>Raised when the rows have changed.</summary>
    public event Action? Reloaded;

    /// <summary>The height of the list with all its rows.</summary>
    public float ContentHeight { get; private set; }

    private float Room => SceneObject.Parent!.Transform.Height;

    private RecyclingList Scroller => field ??= GetComponent<RecyclingList>()!;

    /// <summary>Updates the list.</summary>
    public void Refresh()
    {
        FollowMatches();
        ReloadData().WrapErrors();
    }

    /// <summary>Called when the available height has changed.</summary>
    public void FitRoom()
    {
        if (_cellDatas.Count > 0 && Room != _room)
        {
            SetMatchesDirty();
        }
    }

    /// <summary>Called when matches have changed. While the list is hidden, it isn't updated until it is shown again.</summary>
    public void SetMatchesDirty()
    {
        if (IsActiveAndEnabled)
        {
            Refresh();
        }
    }

    /// <summary>Events can begin and end while the list is visible, so check whether the cards and rows have changed.</summary>
    protected override void Update()
    {
        if (_cellDatas.Count > 0 && _looks.Beats()
            && (!LobbyCarouselView.GetRequestedListItemTypes().SequenceEqual(_cards) || !GetFeatures().SequenceEqual(_features)))
        {
            Refresh();
        }
    }

    private async Task ReloadData()
    {
        GetMatchLists(out var playerTurn, out var opponentTurn, out var completed, out var unknownOpponents);
        ShowRows(playerTurn, opponentTurn, completed);
        if (unknownOpponents.Count > 0 && !_isReloading)
        {
            _isReloading = true;
            try
            {
                await ServiceLocator.Social.Profiles.LoadPlayerProfiles([.. unknownOpponents]);
            }
            finally
            {
                _isReloading = false;
            }

            if (!IsDestroyed)
            {
                Scroller.RefreshViews();
            }
        }
    }

    private void ShowRows(List<Match> playerTurn, List<Match> opponentTurn, List<Match> completed)
    {
        _cellDatas.Clear();
        AddMatches(playerTurn, Status.PlayerCanPlay);
        if (opponentTurn.Count > 0)
        {
            _cellDatas.Add(new LobbyHeaderCellData { text = Loc.alize("lobby_header_opponent_turn") });
            AddMatches(opponentTurn, Status.WaitingForOpponent);
        }

        if (completed.Count > 0)
        {
            _cellDatas.Add(new LobbyHeaderCellData { type = 1, text = Loc.alize("lobby_header_completed") });
            AddMatches(completed, Status.Completed);
        }

        if (_cellDatas.Count == 0)
        {
            _cellDatas.Add(new BaseScrollerCellData());
        }

        AddCards();
        ContentHeight = GetHeight(_cellDatas);
        // The listener adjusts the list's height, which must be done before the rows are created.
        Reloaded?.Invoke();
        Scroller.Show(_cellDatas, TemplateOf, (row, cell) => ((IScrollerCellView)row).Setup(cell));
    }

    /// <summary>Adds the cards and events above the matches if there is enough space, otherwise below the first matches.</summary>
    private void AddCards()
    {
        _room = Room;
        _cards = LobbyCarouselView.GetRequestedListItemTypes();
        _features = GetFeatures();
        int last = _cellDatas.Index().Where(cell => cell.Item is LobbyMatchCellData).Take(SeenMatches).LastOrDefault().Index;
        float left = _room - GetHeight(_cellDatas.Take(last + 1));
        int above = 0;
        int below = last + 1;
        if (Feature.IsUnlocked(KnownETs.FeatureLobbyCarousel) && _cards.Count > 0)
        {
            Add(new LobbyCarouselData());
        }

        if (_features.Count > 0)
        {
            Add(new LobbyFeaturesCellData { Features = _features });
        }

        void Add(BaseScrollerCellData row)
        {
            float height = TemplateOf(row).Transform.Height + Scroller.Spacing;
            bool fits = height <= left;
            _cellDatas.Insert(fits ? above++ : below, row);
            below++;
            left -= fits ? height : 0;
        }
    }

    private float GetHeight(IEnumerable<BaseScrollerCellData> rows) =>
        rows.Sum(row => TemplateOf(row).Transform.Height + Scroller.Spacing) - Scroller.Spacing + Scroller.Padding.Top + Scroller.Padding.Bottom;

    private void AddMatches(List<Match> matches, Status status) =>
        _cellDatas.AddRange(matches.Select(match => new LobbyMatchCellData { LobbyScrollerView = this, match = match, status = status }));

    private RecyclingCell TemplateOf(BaseScrollerCellData cell) => cell switch
    {
        LobbyMatchCellData => MatchTemplate,
        LobbyCarouselData => CarouselTemplate,
        LobbyFeaturesCellData => FeaturesTemplate,
        LobbyHeaderCellData { type: 1 } => CompletedHeaderTemplate,
        LobbyHeaderCellData => HeaderTemplate,
        _ => NoActiveMatchesTemplate,
    };
}
