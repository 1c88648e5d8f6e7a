using Studio.Engine;

namespace Studio.Game;

// Updates the list when matches change, and requests them from the service when the player pulls it down.
public sealed partial class LobbyScrollerView
{
    /// <summary>The scroll position at which pulling the list down requests the matches.</summary>
    private const float PullToRefresh = -150;

    /// <summary>The minimum time for which the spinner is shown, because a short flash looks like an error.</summary>
    private const double LeastSpinSeconds = 0.8;

    private GameMatchManager? _matches;
    private MatchManager? _service;
    private bool _isAsking;

    /// <summary>Shown above the rows until the service has answered.</summary>
    public SceneObject? SpinnerPullDown { get; set; }

    protected override void OnDisable()
    {
        Scroller.Scrolled -= OnScrolled;
        if (_matches is not null)
        {
            _matches.OnMatchUpdated -= OnMatchUpdated;
            _matches.OnLocalMatchDataUpdate -= SetMatchesDirty;
        }

        if (_service is not null)
        {
            _service.OnMatchDataRefreshed -= SetMatchesDirty;
        }
    }

    /// <summary>Subscribes to changes of the matches until the list is hidden.</summary>
    private void FollowMatches()
    {
        OnDisable();
        Scroller.Scrolled += OnScrolled;
        _matches = ServiceLocator.Matches;
        _matches.OnMatchUpdated += OnMatchUpdated;
        _matches.OnLocalMatchDataUpdate += SetMatchesDirty;
        _service = ServiceLocator.Social.Matches;
        _service.OnMatchDataRefreshed += SetMatchesDirty;
    }

    private void OnMatchUpdated(Match match) => SetMatchesDirty();

    private void OnScrolled()
    {
        if (!_isAsking && Scroller.View.IsDragged && Scroller.ScrollPosition <= PullToRefresh)
        {
            AskForMatches().WrapErrors();
        }
    }

    private async Task AskForMatches()
    {
        _isAsking = true;
        SpinnerPullDown.SafeSetActive(true);
        try
        {
            await Task.WhenAll(ServiceLocator.Social.Matches.RefreshMatches(cleanMissingMatches: false), App.Waits.Seconds(LeastSpinSeconds));
        }
        finally
        {
            _isAsking = false;
            SpinnerPullDown.SafeSetActive(false);
        }
    }
}
