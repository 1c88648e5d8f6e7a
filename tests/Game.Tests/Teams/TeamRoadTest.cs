/*
 * Plays team life in one to three games at once: founding, joining, chat, help, gifts, leadership
 * and removal, also with lost answers and broken connections. Open starts a game, and the first
 * one is passed to the others so that they meet in the same services. Found and Join then bring
 * the players into an open team through the dialogs. A step in one game reaches another only after
 * a while, so the tests wait for a state there. IsOnline and Answering are the switches that make
 * the network fail.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Two players in a team: one creates it, the other one finds it, and they chat and help each other.</summary>
public sealed class TeamRoadTest
{
    [Fact]
    public void A_player_can_find_a_team_then_chat_help_others_leave_and_rejoin()
    {
        using var ana = Open();
        using var ben = Open(ana);
        Found(ana, "Night Owls");

        Join(ben, "night");
        ana.WaitUntil(() => ana.Game.Do(() => ServiceLocator.Teams.MyTeam!.Roster.Count == 2));

        // The tags must arrive as typed: Lines is searched for the whole text, so a label that
        // lost them wouldn't match.
        ben.Type("Message", "Hello <b>owls</b>!");
        ben.Tap("SendButton");
        ana.WaitUntil(() => Lines(ana).Contains("Hello <b>owls</b>!"));

        ana.Tap("RequestButton");
        ben.Tap("HelpButton");
        ben.WaitUntil(() => ben.Game.Do(() => GameState.Player.RecentRequestsClicked.Count == 1));
        int gems = Gems(ana);
        ana.Tap("ClaimButton");
        ana.WaitUntil(() => Gems(ana) == gems + 1);
        // Some more time passes before the check, so that a claimed gift that comes back would be
        // noticed.
        ana.Game.Advance(2);
        Assert.Equal(0, ana.Game.Do(() => ServiceLocator.Teams.NumOutstandingClicks));

        ben.Tap("TeamTab");
        ben.Tap("InfoButton");
        ben.Tap("LeaveButton");
        ben.Tap("GreenButton");
        ben.WaitUntil(() => ben.Game.Do(() => ServiceLocator.Teams.MyTeam is null));
        ana.WaitUntil(() => ana.Game.Do(() => ServiceLocator.Teams.MyTeam!.Roster.Count == 1));
        // Ben doesn't search again: the dialog has to offer him an open team right after he has
        // left.
        ben.Tap("OpenJoinButton");
        ben.WaitUntil(() => ben.Game.Do(() => ServiceLocator.Teams.MyTeam is not null));
        ana.WaitUntil(() => ana.Game.Do(() => ServiceLocator.Teams.MyTeam!.Roster.Count == 2));
        // Assert.Fail is called with each error, so the test report shows their texts; without
        // errors, nothing is called.
        Assert.All(ana.Errors.Concat(ben.Errors), Assert.Fail);
    }

    /// <summary>The service only delivers each gift once, but the game may not have received or saved it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_team_gift_lost_in_transit_is_delivered_once_at_the_next_start(bool losesAnswer)
    {
        using var ana = Open();
        using var ben = Open(ana);
        Found(ana, "Lost And Found");
        Join(ben, "lost and");
        ana.Tap("RequestButton");
        ben.Tap("HelpButton");
        ben.WaitUntil(() => ben.Game.Do(() => GameState.Player.RecentRequestsClicked.Count == 1));
        int gems = Gems(ana);
        // The gift gets lost in one of two places. Either the service hands it out and the answer
        // disappears, so the gem isn't seen at all, or the game shows the gem but doesn't save it.
        if (losesAnswer)
        {
            ana.Answering = async (request, send) =>
            {
                // The request is sent before the exception is thrown, so the service has already
                // handled the claim when the game believes that it failed.
                var answer = await send();
                return request.RequestUri!.Query.Contains("ClaimRequest", StringComparison.Ordinal) ? throw new HttpRequestException("Lost") : answer;
            };
            ana.Tap("ClaimButton");
            ana.Tap("OkButton");
            Assert.Equal(gems, Gems(ana));
        }
        else
        {
            // Earlier changes are written first. Only the claim may be missing from the saved
            // state, not the request that led to it.
            ana.Game.FinishSaving();
            ana.Game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
            ana.Tap("ClaimButton");
            ana.WaitUntil(() => Gems(ana) == gems + 1);
        }

        // The first start must bring the missing gem, and the second must not bring another. With
        // 10 gems before the claim, both starts have to end at 11.
        for (int start = 0; start < 2; start++)
        {
            ana.Reopen();
            ana.Answering = null;
            ana.Start();
            ana.WaitUntil(() => Gems(ana) == gems + 1);
            // A second delivery might come late, so the count is checked again after a while.
            ana.Game.Advance(1);
            Assert.Equal(gems + 1, Gems(ana));
        }
    }

    [Fact]
    public void Team_help_that_failed_while_offline_can_be_given_again()
    {
        using var ana = Open();
        using var ben = Open(ana);
        Found(ana, "Second Try");
        Join(ben, "second try");
        ana.Tap("RequestButton");
        // The request has to reach Ben before he goes offline, or there would be no button to tap.
        ben.WaitUntil(() => ben.Find("HelpButton") is not null);
        ben.IsOnline = false;
        ben.Tap("HelpButton");
        ben.Tap("OkButton");
        ben.IsOnline = true;
        // The failed attempt must not use up the button. Ana's count of exactly 1 shows that only
        // one of the two taps became help.
        ben.Tap("HelpButton");
        ben.WaitUntil(() => ben.Game.Do(() => GameState.Player.RecentRequestsClicked.Count == 1));
        ana.WaitUntil(() => ana.Game.Do(() => ServiceLocator.Teams.NumOutstandingClicks == 1));
    }

    [Fact]
    public void A_leader_can_accept_a_member_hand_over_leadership_and_then_be_removed()
    {
        using var ana = Open();
        using var ben = Open(ana);
        ana.Tap("FeatureButton");
        ana.Tap("CreateButton");
        ana.Type("TeamNameInput", "Closed Circle");
        // This tap makes the team ask for approval, which is why Ben finds ApprovalNeededButton
        // below. Join can't be used here because it taps OpenJoinButton.
        ana.Tap("PolicyButton");
        ana.Tap("SaveButton");
        ana.WaitUntil(() => ana.Game.Do(() => ServiceLocator.Chat.TeamChat is not null));
        ben.Tap("FeatureButton");
        ben.Type("SearchInput", "circle");
        ben.Tap("SearchButton");
        ben.Tap("ApprovalNeededButton");
        ben.Tap("WaitingState");

        ana.Tap("RequestsTab");
        ana.Tap("AcceptButton");
        ana.WaitUntil(() => Team(ana)!.Roster.Count == 2);
        ben.WaitUntil(() => Team(ben) is not null);
        ben.Tap("CloseButton");

        // The leader can't leave the team until another member has taken over.
        ana.Tap("TeamTab");
        ana.Tap("InfoButton");
        ana.Tap("LeaveButton");
        ana.Tap("OkButton");
        ana.Game.Advance(1);
        ana.Tap("CloseButton");
        ana.Tap("MemberRow");
        ana.Tap("LeaderButton");
        ana.Tap("RedButton");
        ana.WaitUntil(() => ana.Game.Do(() => !ServiceLocator.Teams.IsLeader));
        // Ben can only remove Ana once his own game knows that he leads, so both sides are
        // awaited.
        ben.WaitUntil(() => ben.Game.Do(() => ServiceLocator.Teams.IsLeader));
        ben.Tap("TeamTab");
        ben.Tap("MemberRow");
        ben.Tap("KickButton");
        ben.Tap("RedButton");
        ben.WaitUntil(() => Team(ben)!.Roster.Count == 1);
        ana.WaitUntil(() => Team(ana) is null);
        ana.Tap("CreateButton");
        Assert.All(ana.Errors.Concat(ben.Errors), Assert.Fail);
    }

    [Fact]
    public void A_player_removed_from_a_team_while_offline_can_join_another_and_chat_there()
    {
        using var ana = Open();
        using var ben = Open(ana);
        using var cleo = Open(ana);
        Found(ana, "First Home");
        Found(cleo, "Second Home");
        Join(ben, "first home");
        ana.WaitUntil(() => Team(ana)!.Roster.Count == 2);
        // Ben is offline during the whole removal, so he can't be told when it happens and has to
        // find out after reconnecting.
        ben.IsOnline = false;
        ana.Tap("TeamTab");
        ana.Tap("MemberRow");
        ana.Tap("KickButton");
        ana.Tap("RedButton");
        ana.WaitUntil(() => Team(ana)!.Roster.Count == 1);
        ben.IsOnline = true;
        ben.WaitUntil(() => Team(ben) is null);

        ben.Type("SearchInput", "second home");
        ben.Tap("SearchButton");
        ben.Tap("OpenJoinButton");
        ben.WaitUntil(() => Team(ben) is not null);
        ben.Tap("CloseButton");
        ben.Tap("FeatureButton");
        ben.Type("Message", "Hello again!");
        ben.Tap("SendButton");
        cleo.WaitUntil(() => Lines(cleo).Contains("Hello again!"));
        // Both games must name the new team; Ben's must not hold on to the one that he was removed
        // from.
        Assert.Equal(["Second Home", "Second Home"], new[] { ben, cleo }.Select(game => Team(game)!.TeamName));
    }

    [Fact]
    public void The_team_chat_keeps_its_scroll_position_on_new_messages_and_after_reconnecting()
    {
        using var ana = Open();
        using var ben = Open(ana);
        Found(ana, "Long Talks");
        Join(ben, "long talks");
        for (int i = 0; i < 15; i++)
        {
            Say(ben, $"Line {i}");
        }

        ana.WaitUntil(() => Lines(ana).Contains("Line 14"));
        ana.Game.Advance(1);
        // The same list object is used up to the last check of the scroll position, so it has to
        // survive the team update and the reconnection.
        var list = ana.Game.Do(() => ana.Engine.Scene.Roots.SelectMany(root => root.Subtree(false)).Last(node => node.Name == "Lines").GetComponent<RecyclingList>()!);
        float end = list.ScrollPosition;
        // A position within 10 units of the scroll size counts as the end of the list.
        Assert.Equal(list.ScrollSize, end, 10.0);

        // The team is updated while the list is scrolling to a new message.
        Say(ben, "And one more");
        // The update has to come in the middle of the jump, so the test waits for the jump to
        // begin and then calls the handler itself.
        ana.WaitUntil(() => list.View.IsJumping);
        ana.Do(ana.Find<TeamChatTab>().OnTeamUpdated);
        ana.Game.Advance(1);
        Assert.Equal(list.ScrollSize, list.ScrollPosition, 10.0);

        end = list.ScrollPosition;
        // Ana scrolls away from the end. From here on, new messages must leave the position at
        // 300.
        list.ScrollPosition = 300;
        ana.Type("Message", "I am still");
        Say(ben, "Are you there?");
        // The growth of the list shows that the message has arrived, even though its row may be
        // out of view.
        ana.WaitUntil(() => list.ScrollSize > end + 10);
        ana.IsOnline = false;
        ana.Game.Advance(1);
        Say(ben, "Hello?");
        ana.IsOnline = true;
        int lines = list.Count;
        // The message that Ana missed must add exactly one line; loading the older ones a second
        // time would add more.
        ana.WaitUntil(() => list.Count == lines + 1);
        ana.Game.Advance(3);
        Assert.Equal((lines + 1, 300f), (list.Count, list.ScrollPosition));
        // The unsent text must survive the reconnection, too.
        Assert.Equal("I am still", ana.Game.Do(() => list.GetComponentInParent<TeamChatTab>()!.Message.Text));

        // The list scrolls to the player's own message.
        ana.Tap("SendButton");
        ana.WaitUntil(() => Lines(ana).Contains("I am still"));
    }

    /// <summary>The services handle all requests, but their responses are lost.</summary>
    [Fact]
    public void Team_actions_whose_responses_are_lost_take_effect_only_once()
    {
        using var ana = Open();
        int gems = Gems(ana);
        Lose(ana, "Create");
        ana.Tap("FeatureButton");
        ana.Tap("CreateButton");
        ana.Type("TeamNameInput", "Out Of The Blue");
        ana.Tap("SaveButton");
        // Founding costs 50 gems. If a repeated request were charged again, the difference would
        // be 100 and the wait would not end.
        ana.WaitUntil(() => Gems(ana) == gems - 50 && ana.Find("RequestButton") is not null);

        Lose(ana, "CreateRequest");
        ana.Tap("RequestButton");
        // A waiting time above zero shows that the game counts the request as sent, although it
        // never got the answer.
        ana.WaitUntil(() => ana.Game.Do(() => ServiceLocator.Teams.SecondsUntilNextSend(TeamMemberRequest.RequestTypeCoins)) > 0);

        ana.KillAndRestart();
        // The restarted game must agree on the price: neither a refund nor a second charge.
        Assert.Equal(gems - 50, Gems(ana));
        ana.Tap("FeatureButton");
        ana.Tap("TeamTab");
        ana.Tap("InfoButton");
        Lose(ana, "Leave");
        ana.Tap("LeaveButton");
        ana.Tap("GreenButton");
        ana.WaitUntil(() => Team(ana) is null && ana.Find("OpenJoinButton") is not null);
        Assert.Equal(gems - 50, Gems(ana));
    }

    [Fact]
    public void Chat_greetings_are_localized_and_a_message_over_the_rate_limit_returns_to_the_input()
    {
        using var ana = Open();
        using var ben = Open(ana);
        Found(ana, "Chatterboxes");
        Join(ben, "chatter");
        ana.Tap("HelloButton");
        ben.WaitUntil(() => Lines(ben).Contains(Loc.alize("guild_say_hello")));
        // The message carries the key and not the sender's words, so each game can show the
        // greeting in its own language.
        Assert.Equal("guild_say_hello", ben.Do(() => ServiceLocator.Chat.TeamChat!.LoadedMessages[^1].LocBlob!.Key.Key));
        // The greeting and these 19 messages make 20, and the next one has to be refused.
        for (int i = 0; i < 19; i++)
        {
            Say(ana, $"{i}");
        }

        ana.Type("Message", "One more");
        ana.Tap("SendButton");
        ana.WaitUntil(() => ana.Do(() => ana.Find<TeamChatTab>().Message.Text) == "One more");
        Assert.DoesNotContain("One more", Lines(ben));
        // The notice about the refused message must disappear first, or it would be mistaken for
        // the one about the greeting.
        ana.WaitUntil(() => ana.FindAll<FlyUpText>().Count == 0);
        ana.Tap("HelloButton");
        ana.WaitUntil(() => ana.FindAll<FlyUpText>().Count > 0, what: "A greeting vanishes without a word");

        // A message that hangs on a dead connection is sent again on the next one.
        ben.HoldLine();
        ben.Type("Message", "Am I heard?");
        ben.Tap("SendButton");
        ben.IsOnline = false;
        ben.Run(0.5);
        ben.IsOnline = true;
        ben.WaitUntil(() => Lines(ben).Contains("Am I heard?"));
    }

    /// <summary>
    /// Lets the service handle each request with this action but throws its answer away, until
    /// Answering is set again. Whole parameters are compared, so losing "Create" doesn't affect
    /// "CreateRequest".
    /// </summary>
    private static void Lose(StartedGame game, string action) => game.Answering = async (request, send) =>
    {
        var answer = await send();
        return request.RequestUri!.Query.Split('&').Contains("TeamAction=" + action) ? throw new HttpRequestException("Lost") : answer;
    };

    /// <summary>
    /// Joins the team through the search, for which a part of its name is enough. The team must be
    /// open to all, and the search must find it first. Returns when the chat is there.
    /// </summary>
    private static void Join(StartedGame game, string name)
    {
        game.Tap("FeatureButton");
        game.Type("SearchInput", name);
        game.Tap("SearchButton");
        game.Tap("OpenJoinButton");
        game.WaitUntil(() => game.Game.Do(() => ServiceLocator.Chat.TeamChat is not null));
    }

    /// <summary>
    /// Sends the text through the chat itself, so whatever is typed in the input stays. Returns
    /// when the sender's own game has the message; others may get it later.
    /// </summary>
    private static void Say(StartedGame game, string text)
    {
        string id = game.Game.Do(() => ServiceLocator.Chat.TeamChat!.SendUserMessage(text));
        game.WaitUntil(() => game.Game.Do(() => ServiceLocator.Chat.TeamChat!.LoadedMessages.Exists(message => message.UniqueId == id)));
    }

    private static Team? Team(StartedGame game) => game.Game.Do(() => ServiceLocator.Teams.MyTeam);

    /// <summary>
    /// Creates an open team and returns when its chat is there and exactly 50 gems are gone. A
    /// second charge for the second tap would keep the wait from ending.
    /// </summary>
    private static void Found(StartedGame game, string name)
    {
        game.Tap("FeatureButton");
        game.Tap("CreateButton");
        game.Type("TeamNameInput", name);
        int gems = Gems(game);
        // Two taps only create one team.
        game.Tap("SaveButton", times: 2);
        game.WaitUntil(() => game.Game.Do(() => ServiceLocator.Chat.TeamChat is not null && Gems(game) == gems - 50));
    }

    /// <summary>Opens the home screen for a player who has completed the tutorials.</summary>
    private static StartedGame Open(StartedGame? other = null)
    {
        var game = new StartedGame(other);
        game.StartAtHome(matches: 8);
        return game;
    }

    private static int Gems(StartedGame game) => game.Game.Do(() => GameState.Player.GetGems(GameTime.Now));

    /// <summary>
    /// Returns the texts of the message rows that are active in the scene, not of all loaded
    /// messages. ToList reads them before Do returns.
    /// </summary>
    private static IEnumerable<string> Lines(StartedGame game) => game.Game.Do(() => game.Engine.Scene.Roots
        .SelectMany(root => root.Subtree(false)).Where(node => node.Name == "MessageText" && node.ActiveInHierarchy).Select(node => node.GetComponent<Label>()!.Text).ToList());
}
