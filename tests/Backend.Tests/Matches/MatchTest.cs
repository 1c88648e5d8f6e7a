/*
 * These tests drive matches between players through a running backend: name search, turns, chat,
 * matchmaking, rematches, ratings and the limits on each. A test enters a few TestPlayer
 * instances, creates a match by challenge or queue, sends turns built from the last match state it
 * received, and then compares error codes and match dictionaries. Turns depend on that state, so
 * tests pass the NewMatch of one reply to the next call, or refresh, unless they send an outdated
 * state on purpose. The backend and its clock are shared by the whole class, so time moved ahead
 * in one test stays ahead in those that run later.
 */
using Google.Protobuf;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>
/// xUnit creates one TestBackend for the class but a new MatchTest for each test case. Players and
/// waiting matches from earlier cases therefore still exist, which is why tests enter new players
/// and matchmaking tests use a queue name of their own.
/// </summary>
public sealed class MatchTest(TestBackend backend) : IClassFixture<TestBackend>
{
    private const int Unreadable = 1002;
    private const int TooManyMatches = 16001;
    private const int Blocked = 16017;
    /// <summary>
    /// Expected when the record names another match, when somebody who isn't in the match plays or
    /// concedes, and when a rematch refers to an unknown match.
    /// </summary>
    private const int WrongMatch = 90000;
    /// <summary>
    /// Expected when the match is the right one but the turn contradicts what is stored or can't be
    /// accepted. The reply still carries the stored match.
    /// </summary>
    private const int TurnNotStored = 90001;

    /// <summary>
    /// The search must ignore case, accents and surrounding spaces, and also match inside a name:
    /// "mill" finds "Zoë Miller" and " BENE" finds "Bénédict". The second case also runs the match
    /// over LostAnswers connections, so the exact turn counts below would reveal a repeated request
    /// that was stored twice.
    /// </summary>
    [Theory]
    [InlineData("Zoë Miller", "mill", false)]
    [InlineData("Bénédict", " BENE", true)]
    public async Task A_player_can_find_another_by_name_and_play_a_whole_match(string name, string term, bool eachAnswerGetsLostOnce)
    {
        using var ana = await TestPlayer.Enter(backend.Address, connection: eachAnswerGetsLostOnce ? new LostAnswers() : null);
        using var ben = await TestPlayer.Enter(backend.Address, name, eachAnswerGetsLostOnce ? new LostAnswers() : null);
        var found = await ana.Game.Do(() => ana.Game.Social.PostCommand(new ServiceCommand<ProfilesReply>("Search")
        {
            Query = new() { ["SearchAction"] = "FindPlayer" },
            Arguments = new() { ["SearchType"] = "ByScreenName", ["QueryArgs"] = new Dictionary<string, object?> { ["SearchTerm"] = term }, ["Count"] = 100 },
            Read = (reply, json) => reply.Profiles = ProfileManager.ReadProfiles(json.SafeGetDict("SearchResults")),
        }));
        // The exact comparison also requires that no other player on the shared backend matches
        // the term, so names used elsewhere in this class must not contain it.
        Assert.Equal([ben.Id], found.Profiles.Keys);

        // The socket is opened before the match exists, so that Ben can't miss the first message
        // about it.
        using var line = await TestSocket.Open(ben);
        var match = await ana.AskForMatch("Match/CreateCustomMatch", ("OpponentPlayerId", ben.Id), ("Source", "find_friend"));
        string id = match.SafeGetString("UniqueId");
        // A match that was created but not yet started by its creator is hidden from the opponent.
        // It shows up for Ben only after Start.
        Assert.Empty(await ben.Refresh());
        match = await ana.Start(match);
        await line.HearOfMatch(id);
        Assert.True((await ana.Play(match, 500)).Successful);
        await line.HearOfMatch(id);
        match = Assert.Single(await ben.Refresh()).Value;
        // The numbers need the L suffix: the dictionary holds boxed values, and a boxed int
        // doesn't equal a boxed long.
        Assert.Equal(("InProgress", ben.Id, 1L), (match["Status"], match["ActivePlayer"], match["TurnCount"]));
        Assert.True((await ben.Play(match, 700)).Successful);
        match = Assert.Single(await ana.Refresh()).Value;
        Assert.Equal([500, 700], TestPlayer.ReadRecord(match).Players.Select(player => player.Score));

        // A game reports the end of the match, but the opponent still has a turn left.
        Assert.True((await ana.Play(match, 4500, "Match/CompleteMatch")).Successful);
        await line.HearOfMatch(id);
        match = Assert.Single(await ben.Refresh()).Value;
        Assert.Equal(("InProgress", ben.Id, 3L), (match["Status"], match["ActivePlayer"], match["TurnCount"]));
        // Ben's answer completes the second round, so the match ends after four turns, with 500 +
        // 4500 = 5000 points for Ana against 700 + 0 for Ben.
        Assert.True((await ben.Play(match, 0)).Successful);
        match = Assert.Single(await ana.Refresh()).Value;
        Assert.Equal(("Complete", ana.Id, 4L), (match["Status"], match["ActivePlayer"], match["TurnCount"]));
        Assert.Equal([ana.Id], match.SafeGetPidList("WinningPlayers")!);
    }

    /// <summary>
    /// A masked word keeps its length, including separators and invisible characters: the dotted
    /// spelling has 7 characters and becomes 7 stars, and the word with a zero-width space becomes
    /// 5 stars, not 4. The harmless lines contain the same letter sequences across a space or
    /// inside a longer word, as in "was hit", so a filter that only removes separators and searches
    /// would fail here.
    /// </summary>
    [Fact]
    public async Task Profanity_in_match_chat_is_masked_and_innocent_words_are_kept()
    {
        (string Said, string Read)[] lines =
        [
            ("Well played!", "Well played!"),
            ("what a $h1t day", "what a **** day"),
            ("FUUUCK, f.u.c.k and f u c k", "******, ******* and *******"),
            ("ｆｕｃｋ f*ck fu\u200Bck \u0455hit", "**** **** ***** ****"),
            ("That was hit 5417 times in Scunthorpe, Push it!", "That was hit 5417 times in Scunthorpe, Push it!"),
            ("My mother, father, 5-hits: nazionale", "My mother, father, 5-hits: nazionale"),
            ("b-i-tch, fu.ck, shitty1 nazis88", "*******, *****, ******* *******"),
            ("Nazim isst Shiitake, je suis en retard", "Nazim isst Shiitake, je suis en retard"),
        ];
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var match = await ana.Challenge(ben.Id);
        // Messages with masked words are accepted like others, so the sender gets no error. The
        // order of posting matters, because the texts are later compared as a sequence.
        foreach (var (said, _) in lines)
        {
            Assert.True((await ana.Ask("Match/PostMessage", ("MatchId", match["UniqueId"]), ("MessageContents", said))).Successful);
        }

        // A text that is too long is refused quickly, and the number of messages is limited.
        Assert.False((await ana.Ask("Match/PostMessage", ("MatchId", match["UniqueId"]), ("MessageContents", new string('f', 250_000))).WaitAsync(TimeSpan.FromSeconds(20))).Successful);
        // This copy is taken before the filler messages are sent, so it contains just the lines
        // from the table. The comparison with ReadTalk below depends on that.
        match = Assert.Single(await ben.Refresh()).Value;
        // Counting starts at the 8 accepted lines. The refused long text is left out, so it must
        // not use up a message either.
        int count = lines.Length;
        while ((await ana.Ask("Match/PostMessage", ("MatchId", match["UniqueId"]), ("MessageContents", new string('a', 740)))).Successful)
        {
            count++;
        }

        // Twelve filler messages fit after the 8 lines. The lines have 226 characters once masked
        // and the fillers 12 × 740 = 8880, together 9106, which is inside the range checked at the
        // end.
        Assert.Equal(20, count);
        Assert.Equal(lines.Select(line => line.Read), ReadTalk(match));

        // The total length of the messages is limited, because they are part of the match list that games request after each turn.
        Assert.InRange(ReadTalk(Assert.Single(await ben.Refresh()).Value).Sum(line => line.Length), 9_000, 10_000);

        static IEnumerable<string> ReadTalk(Dictionary<string, object?> match) =>
            match.SafeGetList("ChatMessages")!.Select(message => ((Dictionary<string, object?>)message!).SafeGetString("Body"));
    }

    [Fact]
    public async Task Turns_are_stored_once_and_forged_or_out_of_order_turns_are_refused()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        using var eve = await TestPlayer.Enter(backend.Address);
        // Both states are kept: start is the match before the first turn and match the one after
        // it. Sending from start imitates a game that missed the answer to its turn.
        var start = await ana.Challenge(ben.Id);
        var match = (await ana.Play(start, 100)).RawResponse.SafeGetDict("NewMatch")!;
        // Refused turns must leave this time unchanged, which is checked after all the attempts
        // below.
        long movedOn = match.SafeGetLong("LastMoveOn");

        // The time of a turn differs if the game sends it again.
        await Expect(ana.Play(start, 100), 0, 1);
        // It is Ben's turn now, so this turn isn't stored. The game still gets a success and the
        // current match, and the turn count stays at 1.
        await Expect(ana.Play(match, 200), 0, 1);
        // The first turn is already stored with 100 points. The same turn with 200 points is a
        // contradiction and not a repetition, so it is refused.
        await Expect(ana.Play(start, 200), TurnNotStored, 1);
        await Expect(ben.Play(start, 200), TurnNotStored, 1);
        // Ana sends a turn in Ben's name. The next line is the reverse: Ben adds his own turn and
        // then one for Ana in the same record.
        await Expect(ana.Send(match, TestPlayer.AddTurn(TestPlayer.ReadRecord(match), 300, ben.Id)), TurnNotStored, 1);
        await Expect(ben.Send(match, TestPlayer.AddTurn(TestPlayer.AddTurn(TestPlayer.ReadRecord(match), 300, ben.Id), 0, ana.Id)), TurnNotStored, 1);
        // The turn itself says 300 points, but the player's total is raised by 5000 more. A total
        // that doesn't follow from the turns must be refused.
        var boast = TestPlayer.AddTurn(TestPlayer.ReadRecord(match), 300, ben.Id);
        boast.Players[1].Score += 5000;
        await Expect(ben.Send(match, boast), TurnNotStored, 1);
        // Each trick changes one thing in a record that otherwise has a proper next turn by Ben:
        // an outsider as a player, a player listed twice, another mode, a missing board, a die
        // showing 7, or a row of seven dice.
        Action<MatchGameState>[] tricks =
        [
            record => record.Players.Add(new MatchGamePlayer { PlayerId = eve.Id }),
            record => record.Players.Add(record.Players[1].Clone()),
            record => record.Mode = "ftue",
            record => record.Turns[^1].Boards.RemoveAt(0),
            record => record.Turns[^1].Boards.Add(new RoundBoardState { Rows = { new RoundBoardRowState { Dice = { 7 } } } }),
            record => record.Turns[^1].Boards.Add(new RoundBoardState { Rows = { new RoundBoardRowState { Dice = { 1, 1, 1, 1, 1, 1, 1 } } } }),
        ];
        foreach (var trick in tricks)
        {
            // The record is read again for each trick, because AddTurn and the tricks change it in
            // place and would otherwise add up.
            boast = TestPlayer.AddTurn(TestPlayer.ReadRecord(match), 5000, ben.Id);
            trick(boast);
            await Expect(ben.Send(match, boast), TurnNotStored, 1);
        }

        boast = TestPlayer.AddTurn(TestPlayer.ReadRecord(match), 300, ben.Id);
        // The request names the right match and only the record inside it differs, which gives
        // WrongMatch instead of TurnNotStored.
        boast.MatchId = "another";
        await Expect(ben.Send(match, boast), WrongMatch, 1);
        // Text that can't be parsed as a record must give an ordinary refusal with the stored
        // match, like any other bad turn.
        await Expect(ben.Ask("Match/PassTurn", ("MatchId", match["UniqueId"]), ("SerializedGameState", "nonsense")), TurnNotStored, 1);
        Assert.Equal(WrongMatch, (await eve.Play(match, 5)).ErrorCode);
        Assert.Equal(WrongMatch, (await eve.Ask("Match/ConcedeMatch", ("MatchId", match["UniqueId"]))).ErrorCode);
        Assert.Equal(movedOn, Assert.Single(await ben.Refresh()).Value["LastMoveOn"]);

        // Ben's honest turn is still accepted after all the refusals, so they didn't use up or
        // block his turn.
        await Expect(ben.Play(match, 300), 0, 2);
        // The first concession decides the match. Ana's concession and her late turn after it are
        // answered with success but change nothing: the turn count stays at 2 and ConcededBy
        // remains Ben.
        await Expect(ben.Ask("Match/ConcedeMatch", ("MatchId", match["UniqueId"])), 0, 2);
        await Expect(ana.Ask("Match/ConcedeMatch", ("MatchId", match["UniqueId"])), 0, 2);
        await Expect(ana.Play(match, 5000, "Match/CompleteMatch"), 0, 2);
        match = Assert.Single(await ana.Refresh()).Value;
        Assert.Equal((true, ben.Id, ana.Id), (match["Conceded"], match["ConcededBy"], match["ActivePlayer"]));
        Assert.Equal([ana.Id], match.SafeGetPidList("WinningPlayers")!);
        Assert.True(match.SafeGetLong("LastMoveOn") > movedOn);

        // Checks code, success and turn count together. The stored match must be in the reply even
        // if the turn was refused, so this can't be used where only an error code is expected, as
        // with Eve.
        static async Task Expect(Task<InitSocialResult> sent, int errorCode, long turnCount)
        {
            var reply = await sent;
            Assert.Equal((errorCode, errorCode == 0, turnCount), (reply.ErrorCode, reply.Successful, reply.RawResponse.SafeGetDict("NewMatch")!["TurnCount"]));
        }
    }

    /// <summary>The opponent's game reads whatever is stored.</summary>
    [Fact]
    public async Task Junk_in_a_match_record_is_not_passed_on_to_the_opponent()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var match = await ana.Challenge(ben.Id);
        // Ana, Ben and Ana again take a turn each. Every round continues from the match in the
        // last reply, so it also shows that the cleaned record can be played on.
        for (int turn = 0; turn < 3; turn++)
        {
            string record = JsonFormatter.Default.Format(TestPlayer.AddTurn(TestPlayer.ReadRecord(match), 350, (turn % 2 == 0 ? ana : ben).Id));
            // The closing brace is cut off and raw JSON is appended, because the formatter
            // couldn't write such fields itself. The first turn adds a number written as "+5", the
            // others a control character and an unknown field of 50,000 characters.
            record = record[..^1] + (turn == 0 ? ", \"createdAt\": \"+5\" }" : $", \"local\": \"\\u0001<\", \"junk\": \"{new string('x', 50_000)}\" }}");
            var reply = await (turn % 2 == 0 ? ana : ben).Ask("Match/PassTurn", ("MatchId", match["UniqueId"]), ("SerializedGameState", Json.Write(record)));
            // Junk doesn't cost a player the turn: it is accepted, and only the junk is dropped.
            Assert.Equal(0, reply.ErrorCode);
            match = reply.RawResponse.SafeGetDict("NewMatch")!;
        }

        string seen = Assert.Single(await ben.Refresh()).Value.SafeGetString("SerializedGameState");
        // The upper bound is far below the 50,000 characters of junk, and the lower bound makes
        // sure that the real record is still there.
        Assert.InRange(seen.Length, 300, 1500);
        var read = TestPlayer.ReadRecord(match);
        // "+5" has become the number 5, Local is empty, and Ana's two turns add up to 350 + 350 =
        // 700.
        Assert.Equal((5L, "", 3, 700), (read.CreatedAt, read.Local, read.Turns.Count, read.Players.Single(player => player.PlayerId == ana.Id).Score));
        Assert.All(read.Turns, turn => Assert.True(turn.PlayedAt.Seconds > 0));

        // Dice that nobody could have rolled are refused.
        var invented = TestPlayer.ReadRecord(match);
        TestPlayer.AddTurn(invented, 0, ben.Id);
        invented.Turns[^1].Boards.Add(Enumerable.Range(0, 3).Select(_ => new RoundBoardState { Rows = { new RoundBoardRowState { Dice = { 1, 1, 1, 1, 1, 1 } } } }));
        // The score is set in the turn and added to the player's total, so that the sums agree and
        // the three boards full of ones are the reason for the refusal.
        invented.Turns[^1].Score = 12_000;
        invented.Players.Single(player => player.PlayerId == ben.Id).Score += 12_000;
        Assert.Equal(TurnNotStored, (await ben.Send(match, invented)).ErrorCode);
    }

    /// <summary>Each of these turns could be luck, and players can buy some of them with gems, but not this many.</summary>
    [Fact]
    public async Task Too_many_lucky_turns_across_matches_are_refused()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var match = await ana.Challenge(ben.Id);
        int wins = 0;
        // Ana scores 4000 twice in each match, here and in her last turn, so 20 won matches
        // contain 40 such turns. The loop ends when the first great turn of the next match is
        // refused.
        while (await ana.Play(match, 4000) is { Successful: true } great)
        {
            // Normal turns in between make no difference, and neither does the opponent.
            match = (await ben.Play(great.RawResponse.SafeGetDict("NewMatch")!, 500)).RawResponse.SafeGetDict("NewMatch")!;
            match = (await ana.Play(match, 0)).RawResponse.SafeGetDict("NewMatch")!;
            match = (await ben.Play(match, 500)).RawResponse.SafeGetDict("NewMatch")!;
            match = (await ana.Play(match, 4000)).RawResponse.SafeGetDict("NewMatch")!;
            match = (await ben.Play(match, 500)).RawResponse.SafeGetDict("NewMatch")!;
            // This also proves that Ana's second great turn was stored, because the match would
            // have no winner with a turn missing.
            Assert.Equal([ana.Id], match.SafeGetPidList("WinningPlayers")!);
            wins++;
            match = await ana.Challenge(ben.Id);
        }

        Assert.Equal(20, wins);
        // The refusal leaves the match open, so Ana can send a modest turn instead. Another great
        // one is still refused until the clock moves on.
        match = (await ana.Play(match, 600)).RawResponse.SafeGetDict("NewMatch")!;
        match = (await ben.Play(match, 500)).RawResponse.SafeGetDict("NewMatch")!;
        Assert.Equal(TurnNotStored, (await ana.Play(match, 4000)).ErrorCode);
        // The limit covers a period of time: after two hours the same turn that was just refused
        // is accepted.
        backend.Time.Ahead += TimeSpan.FromHours(2);
        Assert.True((await ana.Play(match, 4000)).Successful);
    }

    [Fact]
    public async Task Matchmaking_pairs_a_player_with_one_who_is_already_waiting()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        using var cleo = await TestPlayer.Enter(backend.Address);
        using var dan = await TestPlayer.Enter(backend.Address);
        // A queue name of its own keeps players who wait in other tests from being matched here.
        string queue = Guid.NewGuid().ToString();
        var first = await ana.Start(await Find(ana, ("Stakes", 50)));
        Assert.Equal([ana.Id], first.SafeGetPidList("Players")!);

        // Players aren't matched if they want a different kind of match or have been blocked.
        Assert.Single((await Find(ben)).SafeGetPidList("Players")!);
        Assert.Equal(Unreadable, (await ben.Ask("Match/FindMatch", ("QueueName", queue), ("Format", "Duel"))).ErrorCode);
        // Ana blocks Dan, and it is Dan who searches. The block must therefore work for the
        // blocked player's search too, and he gets a new match in which he is alone.
        await ana.Ask("Match/UpdateBlockList", ("TargetPlayer", dan.Id), ("IsAdd", true));
        Assert.Single((await Find(dan, ("Stakes", 50))).SafeGetPidList("Players")!);

        Assert.True((await ana.Play(first, 300)).Successful);
        // Ana has played before there is an opponent. Until somebody joins, no player is active,
        // which is expressed as 0.
        Assert.Equal(0L, Assert.Single(await ana.Refresh()).Value["ActivePlayer"]);
        var joined = await Find(cleo, ("Stakes", 50));
        // Cleo joins Ana's existing match and must answer at once. The waiting player stays first
        // in the list of players.
        Assert.Equal((first["UniqueId"], cleo.Id), (joined["UniqueId"], joined["ActivePlayer"]));
        Assert.Equal([ana.Id, cleo.Id], joined.SafeGetPidList("Players")!);
        Assert.True((await cleo.Play(joined, 400)).Successful);
        Assert.Equal(ana.Id, Assert.Single(await ana.Refresh()).Value["ActivePlayer"]);

        Task<Dictionary<string, object?>> Find(TestPlayer player, params (string Key, object? Value)[] arguments) =>
            player.AskForMatch("Match/FindMatch", [("QueueName", queue), .. arguments]);
    }

    [Fact]
    public async Task Accounts_that_never_play_are_matched_with_only_a_few_players()
    {
        string queue = Guid.NewGuid().ToString();
        // All six accounts share one address, while the nine players further down each have a
        // different one.
        var strangers = await Task.WhenAll(Enumerable.Range(0, 6).Select(_ => TestPlayer.Enter(backend.Address, connection: new FromAddress("203.0.113.7"))));
        foreach (var stranger in strangers)
        {
            // They block each other, so that they aren't matched with each other.
            foreach (var other in strangers.Where(other => other != stranger))
            {
                await stranger.Ask("Match/UpdateBlockList", ("TargetPlayer", other.Id), ("IsAdd", true));
            }

            for (int i = 0; i < 3; i++)
            {
                await stranger.Start(await Find(stranger));
            }
        }

        // The players search one after the other, because the expected result depends on who is
        // already waiting.
        var players = await Task.WhenAll(Enumerable.Range(0, 9).Select(i => TestPlayer.Enter(backend.Address, connection: new FromAddress($"198.51.100.{i}"))));
        var found = new List<Dictionary<string, object?>>();
        foreach (var player in players)
        {
            found.Add(await Find(player));
        }

        // The strangers have 6 × 3 = 18 matches waiting, but only the first five searches end in
        // one. The sixth player then waits alone and is joined by the seventh, and the eighth is
        // joined by the ninth.
        Assert.Equal([2, 2, 2, 2, 2, 1, 2, 1, 2], found.Select(match => match.SafeGetPidList("Players")!.Count));
        Assert.Equal([players[5].Id, players[6].Id], found[6].SafeGetPidList("Players")!);

        // Players who were matched with them are soon free again, and aren't matched with such players any more.
        backend.Time.Ahead += TimeSpan.FromMinutes(11);
        // The match is ended in the background, so its state is polled. The cast is needed because
        // comparing an object with a string would compare references.
        while ((string?)(await players[0].Refresh()).Single().Value["Status"] != "Complete")
        {
            await Task.Delay(50);
        }

        Assert.Single((await Find(players[0])).SafeGetPidList("Players")!);
        Array.ForEach([.. strangers, .. players], player => player.Dispose());

        Task<Dictionary<string, object?>> Find(TestPlayer player) => player.AskForMatch("Match/FindMatch", ("QueueName", queue));
    }

    /// <summary>
    /// In small groups, players are online at different times. Nobody should be matched with a player who has left before the first turn.
    /// </summary>
    [Theory]
    [InlineData(true, false, 20 * 60, true)]
    [InlineData(false, false, 3, false)]
    [InlineData(false, true, 9, true)]
    [InlineData(false, true, 11, false)]
    public async Task Matchmaking_finds_waiting_players_who_have_played_or_are_still_connected(bool hasPlayed, bool isConnected, int minutes, bool isFound)
    {
        // Someone who has played can still be matched after 20 hours. Without a first turn, Ana
        // must be connected, and even then only for a limited time: 9 minutes are fine and 11 are
        // too many, while 3 are too many if she is offline.
        string queue = Guid.NewGuid().ToString();
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address, connection: new FromAddress("198.51.100.77"));
        var match = await ana.Start(await Find(ana));
        if (hasPlayed)
        {
            await ana.Play(match, 300);
        }

        using var line = isConnected ? await TestSocket.Open(ana) : null;
        backend.Time.Ahead += TimeSpan.FromMinutes(minutes);
        // If Ana's match is no longer offered, Ben doesn't get an error but opens a match of his
        // own and is alone in it.
        Assert.Equal(isFound ? [ana.Id, ben.Id] : [ben.Id], (await Find(ben)).SafeGetPidList("Players")!);

        Task<Dictionary<string, object?>> Find(TestPlayer player) => player.AskForMatch("Match/FindMatch", ("QueueName", queue));
    }

    [Fact]
    public async Task Both_players_get_the_same_rematch_and_ratings_change_after_a_match()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        var match = await ana.Challenge(ben.Id);
        await ana.Play(match, 100);
        match = Assert.Single(await ben.Refresh()).Value;
        // Both have played one turn by now, so reporting the end completes the match at once.
        // Nobody has a turn left to answer.
        await ben.Play(match, 9000, "Match/CompleteMatch");
        // The loser comes first: the ratings are 16 below and 16 above 1200.
        Assert.Equal((1184L, 1216L), (await Score(ana), await Score(ben)));

        Assert.Equal(WrongMatch, (await Rematch(ana, ana.Id, Guid.NewGuid().ToString())).ErrorCode);
        // Both games ask at the same moment, as they do when both players tap the button. They
        // must end up in one match with the same player to begin.
        var both = await Task.WhenAll(Rematch(ana, ben.Id, match["UniqueId"]), Rematch(ben, ana.Id, match["UniqueId"]));
        var rematches = both.Select(reply => reply.RawResponse.SafeGetDict("NewMatch")!).ToList();
        Assert.Equal(rematches[0]["UniqueId"], rematches[1]["UniqueId"]);
        Assert.Equal(rematches[0]["ActivePlayer"], rematches[1]["ActivePlayer"]);
        // Each game offers a starting state of its own, but both must get the same one back, or
        // they would play different matches.
        var starts = await Task.WhenAll(ana.Start(rematches[0]), ben.Start(rematches[1]));
        Assert.Equal(starts[0]["SerializedGameState"], starts[1]["SerializedGameState"]);

        // If one rematch is cancelled, the players can start another one.
        await ana.Ask("Match/ConcedeMatch", ("MatchId", rematches[0]["UniqueId"]));
        var next = (await Rematch(ben, ana.Id, match["UniqueId"])).RawResponse.SafeGetDict("NewMatch")!;
        Assert.Equal(("Init", false), (next["Status"], next["UniqueId"] == rematches[0]["UniqueId"]));

        static Task<InitSocialResult> Rematch(TestPlayer player, long opponent, object? matchId) =>
            player.Ask("Match/CreateCustomMatch", ("OpponentPlayerId", opponent), ("RematchId", matchId), ("Source", "rematch"));

        static async Task<long> Score(TestPlayer player) => (await player.Ask("Match/RefreshMatches")).RawResponse
            .SafeGetDict("MatchState")!.SafeGetDict("MatchParticipant")!.SafeGetDict("Scores")!.SafeGetLong("DefaultMatchmaking");
    }

    [Fact]
    public async Task Players_who_are_blocked_or_have_too_many_matches_get_no_new_ones()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var ben = await TestPlayer.Enter(backend.Address);
        await ana.Ask("Match/UpdateBlockList", ("TargetPlayer", ben.Id), ("IsAdd", true));
        // A block works in both directions: neither the blocked player nor the one who blocked can
        // create a match with the other.
        Assert.Equal(Blocked, (await ben.Ask("Match/CreateCustomMatch", ("OpponentPlayerId", ana.Id))).ErrorCode);
        Assert.Equal(Blocked, (await ana.Ask("Match/CreateCustomMatch", ("OpponentPlayerId", ben.Id))).ErrorCode);
        var reply = await ana.Ask("Match/UpdateBlockList", ("TargetPlayer", ben.Id), ("IsAdd", false));
        Assert.Empty(reply.RawResponse.SafeGetDict("MyState")!.SafeGetDict("BlockList")!);
        await ben.Challenge(ana.Id);

        // Matches that their creator hasn't opened are invisible and can't be left, so they don't count towards the other player's limit.
        using var eve = await TestPlayer.Enter(backend.Address);
        int forced = 0;
        while ((reply = await eve.Ask("Match/CreateCustomMatch", ("OpponentPlayerId", ben.Id))).Successful)
        {
            forced++;
        }

        // One player can have five unopened challenges to the same opponent, and the sixth is
        // refused.
        Assert.Equal((5, TooManyMatches), (forced, reply.ErrorCode));
        // Ben's challenge to Ana counts, so 29 bot matches fill his limit of 30. If Eve's five
        // counted too, he would be stopped at 25.
        int created = 1;
        while ((reply = await ben.Ask("Match/FindMatch", ("IsBotMatch", true))).Successful)
        {
            created++;
        }

        Assert.Equal((30, TooManyMatches), (created, reply.ErrorCode));
        // Ana has room for more, but Ben hasn't: the opponent's limit is checked as well.
        Assert.Equal(TooManyMatches, (await ana.Ask("Match/CreateCustomMatch", ("OpponentPlayerId", ben.Id))).ErrorCode);
    }

    [Fact]
    public async Task Challenges_from_strangers_do_not_stop_a_player_from_starting_matches()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        using var friend = await TestPlayer.Enter(backend.Address);
        // Six strangers with five challenges each fill Ana's list with 30 matches, because one
        // stranger alone isn't allowed that many.
        for (int i = 0; i < 6; i++)
        {
            using var stranger = await TestPlayer.Enter(backend.Address);
            for (int j = 0; j < 5; j++)
            {
                // These are challenges, even if the request names a different source.
                await stranger.Challenge(ana.Id, ("Source", "random"));
            }
        }

        Assert.Equal(30, (await ana.Refresh()).Count);
        // A full list turns away challenges from players Ana has no connection with, and the
        // friend is still one of them at this point.
        Assert.Equal(TooManyMatches, (await friend.Ask("Match/CreateCustomMatch", ("OpponentPlayerId", ana.Id))).ErrorCode);
        // Challenges Ana received don't count against those she starts herself. Once she follows
        // the friend, his challenge is accepted too, although her list is even longer now.
        await ana.Challenge(friend.Id);
        await ana.Ask("UpdateFollowing", ("FollowingPid", friend.Id), ("IsFollowing", true));
        await friend.Challenge(ana.Id);

        // Challenges from team members are also accepted.
        using var mate = await TestPlayer.Enter(backend.Address);
        long team = (await ana.Ask("Team/Create", ("TeamName", "Mates"), ("Emblem", "lion"))).RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
        Assert.True((await mate.Ask("Team/Join", ("TeamId", team))).Successful);
        await mate.Challenge(ana.Id);
    }
}
