using Studio.Engine;

namespace Studio.Game;

// The bracket, and its animations between the player's matches.
public sealed partial class PlayOffsBracketView
{
    private const double DrawPause = 0.5;
    private const double BeforeFillPause = 0.4;
    private const int CountdownSeconds = 5;

    /// <summary>The placeholder for a player who isn't known yet.</summary>
    private static readonly PlayOffsName _nobody = new("?", null, IsMe: false);

    private static PlayOffsName Me => new(Loc.alize("play_offs_you"), ServiceLocator.Social.Profiles.Me, IsMe: true, GameState.Player.Id);

    /// <summary>Shows the current state of the run. If a match has just been played, shows the state before it.</summary>
    private void Draw()
    {
        var run = Run;
        CountdownContainer.SetActive(false);
        ContinueButton.SetActive(false);
        ShowWayToShop();
        if (run.Phase == PlayOffsPhase.PlayOffsIdle)
        {
            BracketNodes.ForEach(node => node.SetEmpty());
            ShowRound(-1);
            _entry.Draw();
            MainStateSwitch.SetState("default");
            return;
        }

        bool hasPlayed = run.Phase is PlayOffsPhase.PlayOffsWon or PlayOffsPhase.PlayOffsLost;
        int round = run.Phase == PlayOffsPhase.PlayOffsChampion ? PlayOffsManager.TotalRounds : hasPlayed ? run.PreviousRound : run.CurrentRound;
        RebuildBracket(round);
        ShowRound(round);
        MainStateSwitch.SetState(run.Phase switch
        {
            PlayOffsPhase.PlayOffsChampion => "champion",
            PlayOffsPhase.PlayOffsLost => "lost",
            _ => "advancing",
        });
        if (run.Phase == PlayOffsPhase.PlayOffsChampion)
        {
            ChampionName.Text = ServiceLocator.Social.Profiles.Me?.ScreenNameWithoutSuffix ?? Me.Name;
            if (Me.Profile is { } me)
            {
                ChampionIcon.Show(me);
            }
        }
    }

    /// <summary>Continues with the run's current phase.</summary>
    private void ResumeActivePhase()
    {
        CancelPresentation();
        if (PlayOffsManager.HasEndToShow)
        {
            // The app was closed before the player had seen the last match's result.
            StartMatch().WrapErrors();
            return;
        }

        switch (Run.Phase)
        {
            case PlayOffsPhase.PlayOffsInitializing or PlayOffsPhase.PlayOffsInMatch:
                StartMatch().WrapErrors();
                break;
            case PlayOffsPhase.PlayOffsWon:
                Present(ShowNextRound);
                break;
            case PlayOffsPhase.PlayOffsLost:
                Present(ShowDefeat);
                break;
            case PlayOffsPhase.PlayOffsChampion:
                ServiceLocator.Sound.PlayClip("LevelComplete");
                break;
        }
    }

    /// <summary>Draws the earlier rounds with their results, and this one without.</summary>
    private void RebuildBracket(int round)
    {
        foreach (int node in PlayOffsManager.GetNodes(0))
        {
            FillNode(node);
        }

        for (int played = 0; played < round; played++)
        {
            foreach (int node in PlayOffsManager.GetNodes(played))
            {
                var (winner, score1, score2) = GetResult(node);
                BracketNodes[node].SetResolved(winner, score1, score2);
            }

            if (played + 1 < PlayOffsManager.TotalRounds)
            {
                FillRound(played + 1);
            }
        }

        for (int later = round + 1; later < PlayOffsManager.TotalRounds; later++)
        {
            foreach (int node in PlayOffsManager.GetNodes(later))
            {
                BracketNodes[node].SetEmpty();
            }
        }
    }

    private void FillNode(int node)
    {
        BracketNodes[node].Setup(Find(2 * node), Find((2 * node) + 1));

        static PlayOffsName Find(int slot) => slot == PlayOffs.GetPlayerSlotIndex() ? Me : FindBot(slot);
    }

    private static PlayOffsName FindBot(int slot) =>
        new(PlayOffs.GetBotNameForSlot(slot), PlayOffs.GetBotProfileForSlot(slot), IsMe: false, Run.BracketBotIds.ElementAtOrDefault(slot - 1));

    /// <summary>Names and pictures are loaded in the background, because a slow connection mustn't delay the bracket.</summary>
    private async Task LoadFaces()
    {
        await WhileHere(PlayOffs.LoadBracketBotProfiles());
        var bots = Enumerable.Range(1, Run.BracketBotIds.Count).Select(FindBot).Where(bot => bot.PlayerId != 0).ToDictionary(bot => bot.PlayerId);
        foreach (var entrant in BracketNodes.SelectMany(node => node.Entrants).Where(entrant => entrant is { IsMe: false, Player.Profile: null }))
        {
            if (bots.TryGetValue(entrant.Player.PlayerId, out var bot))
            {
                entrant.ShowFace(bot);
            }
        }
    }

    /// <summary>Moves the winners of the previous round to their next matches.</summary>
    private void FillRound(int round)
    {
        foreach (int node in PlayOffsManager.GetNodes(round))
        {
            int feeder = PlayOffsManager.GetFeeder(node);
            BracketNodes[node].Setup(FindWinner(feeder), FindWinner(feeder + 1));
        }

        PlayOffsName FindWinner(int feeder) => BracketNodes[feeder].Winner?.Player ?? _nobody;
    }

    private void PopRound(int round)
    {
        foreach (int node in PlayOffsManager.GetNodes(round))
        {
            BracketNodes[node].Pop();
        }
    }

    /// <summary>The player's result is stored; all others follow from the seed. A draw has no score and counts as a defeat.</summary>
    private static (int Winner, int Score1, int Score2) GetResult(int node)
    {
        var run = Run;
        return node != PlayOffs.GetPlayerNodeForRound(PlayOffsManager.GetRoundOf(node)) ? PlayOffsManager.ResolveBotMatch(node, run.BracketSeed)
            : run.BracketSlots.FirstOrDefault(slot => slot.SlotIndex == node && slot.Resolved) is { } played ? (played.WinnerIndex, played.Score1, played.Score2)
            : (1, 0, 0);
    }

    /// <summary>Shows the shop's button, except when the next match is about to start, which would interrupt a purchase.</summary>
    private void ShowWayToShop() =>
        Gems.GetComponent<Purse>()?.Add.SafeSetActive(Run.Phase is PlayOffsPhase.PlayOffsIdle or PlayOffsPhase.PlayOffsLost or PlayOffsPhase.PlayOffsChampion);

    /// <summary>The entry fee is paid: the players enter match by match.</summary>
    private async Task ShowDraw(CancellationToken end)
    {
        BracketNodes.ForEach(node => node.SetEmpty());
        ShowRound(0);
        ShowWayToShop();
        MainStateSwitch.SetState("initializing");
        int shown = CountdownSeconds;
        ShowCountdown(shown);
        foreach (int node in PlayOffsManager.GetNodes(0))
        {
            FillNode(node);
            BracketNodes[node].Pop();
            ServiceLocator.Sound.PlayClip("ConnectPop1");
            await Wait(DrawPause, end);
            shown = Math.Min(shown, node == 0 ? CountdownSeconds - 1 : CountdownSeconds - ((node + 1) / 2));
            ShowCountdown(shown);
        }

        await CountDown(shown, end);
        await GoToMatch();
    }

    /// <summary>The player has won: shows the other results, then the next round.</summary>
    private async Task ShowNextRound(CancellationToken end)
    {
        int played = Run.PreviousRound;
        await ShowResults(played, end);
        FillRound(played + 1);
        ShowRound(played + 1, moves: true);
        PopRound(played + 1);
        ServiceLocator.Sound.PlayClip("StarAppear");
        await CountDown(CountdownSeconds, end);
        await GoToMatch();
    }

    private async Task ShowDefeat(CancellationToken end)
    {
        await ShowResults(Run.PreviousRound, end);
        ContinueButton.SetActive(true);
    }

    /// <summary>Shows the player's own result first, then all others at once.</summary>
    private async Task ShowResults(int round, CancellationToken end)
    {
        int mine = PlayOffs.GetPlayerNodeForRound(round);
        await Resolve(mine);
        ServiceLocator.Sound.PlayClip("PieceLands");
        await Task.WhenAll(PlayOffsManager.GetNodes(round).Where(node => node != mine).Select(Resolve));
        await Wait(BeforeFillPause, end);

        Task Resolve(int node)
        {
            var (winner, score1, score2) = GetResult(node);
            return BracketNodes[node].Resolve(winner, score1, score2, end);
        }
    }

    private async Task CountDown(int seconds, CancellationToken end)
    {
        for (int left = seconds; left > 0; left--)
        {
            ShowCountdown(left);
            CountdownLabel.Transform.PunchScale(0.15f, 0.35f);
            await Wait(1, end);
        }
    }

    private void ShowCountdown(int seconds)
    {
        CountdownContainer.SetActive(true);
        CountdownLabel.Text = Loc.alize("play_offs_countdown", "seconds", StringUtils.FormatNumber(seconds));
    }

    /// <summary>The match doesn't wait for open dialogs. They are closed without an answer.</summary>
    private Task GoToMatch()
    {
        _presentation = null;
        CountdownContainer.SetActive(false);
        ServiceLocator.UI.CloseOpenDialogs();
        return StartMatch();
    }

    private void Present(Func<CancellationToken, Task> presentation)
    {
        CancelPresentation();
        var running = _presentation = new();
        Run().WrapErrors();

        async Task Run()
        {
            await presentation(running.Token);
            if (_presentation == running)
            {
                _presentation = null;
            }
        }
    }

    private void CancelPresentation()
    {
        _presentation?.Cancel();
        _presentation = null;
    }

    private Task Wait(double seconds, CancellationToken end) => App.Waits.Seconds(seconds).WaitAsync(end);

    /// <summary>Shows the matches of a round, and the progress towards the cup.</summary>
    /// <param name="round">-1 if there is no run, and one more than the last round for the champion.</param>
    /// <param name="moves">Animates the player's picture to the round.</param>
    private void ShowRound(int round, bool moves = false)
    {
        int seen = Math.Min(round, PlayOffsManager.TotalRounds - 1);
        HeaderText.Text = round < 0 ? Loc.alize("play_offs_name") : PlayOffsMatch.GetRoundName(seen);
        for (int i = 0; i < PlayOffsManager.TotalRounds; i++)
        {
            Rounds[i].SetActive(i == round);
            Stages[i].State = i < round ? "won" : i == Math.Max(round, 0) ? "now" : "next";
        }

        MyFace.SceneObject.SetActive(Me.Profile is not null);
        float place = Stages[Math.Max(seen, 0)].Transform.AnchoredPosition.X;
        float way = Math.Max(round, 0) / (float)PlayOffsManager.TotalRounds;
        MyFace.Transform.KillTweens();
        if (moves)
        {
            Way.Value = way;
            MyFace.Transform.MoveXTo(place, 0.7f).Ease(Ease.InOutQuad);
        }
        else
        {
            Way.SetProgressBarFill(way);
            MyFace.Transform.AnchoredPosition = MyFace.Transform.AnchoredPosition with { X = place };
        }
    }
}
