/*
 * Plays seeded games in which White is the pupil and Black the computer teacher, to check that a
 * lesson's prepared dice let the pupil win and meet what the lesson teaches. Begin sets up the
 * game and the teacher, Play loops until the game is over, and Move takes the pupil's turn with
 * the steps that Choose finds. The seed feeds both the dice and the teacher, so a failing game can
 * be played again.
 */
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests that the dice of the lessons favour the pupil.</summary>
public sealed class LessonTests
{
    private const int Games = 40;

    private readonly Brain _brain = new(Judgement.Default);
    private readonly LegalMoves _legal = new();

    public static TheoryData<int> Tables => [.. Course.Load().Lessons.Select(lesson => lesson.Table)];

    [Theory]
    [MemberData(nameof(Tables))]
    public void A_pupil_wins_most_games(int table)
    {
        // Single throws if two lessons of the course share a table, so the table number has to be
        // unique to name a test case.
        var lesson = Course.Load().Lessons.Single(lesson => lesson.Table == table);
        var (won, turns) = (0, 0);
        for (var seed = 0; seed < Games; seed++)
        {
            var game = Play(lesson, seed);
            won += game.Result!.Winner == Side.White ? 1 : 0;
            turns += game.Turns;
        }
        // Of 40 games at least 28 have to be won; 27 fail the test.
        Assert.True(won >= Games * 0.7, $"{won} of {Games} are won");
        TestContext.Current.TestOutputHelper?.WriteLine($"{table}: {won} of {Games}, {turns / (double)Games} turns");
    }

    [Fact]
    public void A_pupil_doesnt_get_the_throw_of_an_opponent_who_is_shut_out()
    {
        var lesson = new Lesson(Lesson.Onboarding, 1, 1) { Rolls = ["61", "21", "43"] };
        // White holds the points 1 to 6 with two checkers each, so Black's checker on 25 has no
        // point to enter on, whatever is thrown.
        var shutOut = LocalServer.Tests.Positions.Parse("6:2 5:2 4:2 3:2 2:2 1:2 13:3 / 25 6:2");
        var game = new Game(new() { Start = shutOut }, lesson.DiceFrom(1, Dice.Seeded(1)), new FakeTimeProvider());
        game.Begin(TimeSpan.Zero);
        game.RollDice(Side.White);
        Move(lesson, game);
        Assert.True(game.EndTurn(Side.Black));
        game.RollDice(Side.White);
        // White has used 61, and the 21 went to Black, who could not move. White has to get the
        // third throw, 43, and not the one that Black left unplayed.
        Assert.Equal(new Roll(4, 3), game.Roll);
    }

    /// <summary>
    /// The fourth lesson moves a checker from 13 to 9, and leaves the 2 to the pupil. The throw that brings the hit checker back
    /// needs a choice: a forced one plays itself, and nothing is explained.
    /// </summary>
    [Theory]
    [InlineData(13)]
    [InlineData(9)]
    [InlineData(8)]
    [InlineData(6)]
    [InlineData(4)]
    public void The_teacher_hits_the_pupil_who_is_to_learn_to_come_back(int from)
    {
        var lesson = Course.Load().Lessons.Single(lesson => lesson is { Course: Lesson.Onboarding, Stage: 4 });
        for (var seed = 0; seed < Games; seed++)
        {
            var (game, teacher) = Begin(lesson, seed);
            game.RollDice(Side.White);
            // The steps use a 4 and a 2, so the lesson has to throw these for every seed. From 9,
            // the same checker goes on to 7.
            Assert.True(game.Move(Side.White, 13, 9) && game.Move(Side.White, from, from - 2));
            Assert.True(game.EndTurn(Side.White));
            while (game.Mover == Side.Black)
                teacher.Next()!.Value.Act();
            Assert.Equal(1, game.Seen(Side.White).Own[Checkers.Bar]);
            game.RollDice(Side.White);
            var ways = _legal.Find(game.Turn.Board, game.Roll!.Value).Count;
            Assert.True(ways > 1, $"With seed {seed} the pupil has {ways} ways to play on.");
        }
    }

    private static (Game Game, Computer Teacher) Begin(Lesson lesson, int seed)
    {
        var dice = lesson.DiceFrom(1, Dice.Seeded(seed));
        var game = new Game(
            new GameRules
            {
                Start = lesson.Start,
                Bet = 0,
                MaxCube = 1,
            },
            dice,
            new FakeTimeProvider()
        );
        // Play and the tests let White act first, so a start in which Black is the mover has to
        // fail here and not later in the game.
        Assert.Equal(Side.White, game.Mover);
        game.Begin(TimeSpan.Zero);
        return (game, new(game, Side.Black, Persona.Teacher, Pace.Instant, new Random(seed)));
    }

    private Game Play(Lesson lesson, int seed)
    {
        var (game, teacher) = Begin(lesson, seed);
        // A turn of White takes two passes: the first one rolls, the second one moves and ends the
        // turn.
        while (game.Phase != Phase.Over)
            if (game.Mover == Side.Black)
                teacher.Next()!.Value.Act();
            else if (game.Phase == Phase.ToRoll)
                game.RollDice(Side.White);
            else
                Move(lesson, game);
        return game;
    }

    private void Move(Lesson lesson, Game game)
    {
        // Without dice to play, only the turn is ended. A beginner's steps are weighed by the
        // square of their start: one from 13 counts 169 and beats two from 8, which count 128.
        if (!game.Turn.Dice.IsEmpty)
            foreach (var step in Choose(lesson, game.Turn.Board, game.Roll!.Value))
                game.Move(Side.White, step.From, step.To);
        game.EndTurn(Side.White);
    }

    /// <summary>
    /// Chooses the pupil's steps: the best ones in the course for players who know the game, otherwise those of a
    /// beginner, who moves the farthest checkers.
    /// </summary>
    private Step[] Choose(Lesson lesson, Board board, Roll roll) =>
        lesson.Course == Lesson.Alternative
            ? [.. _brain.Rank(board, roll, looksAhead: false)[0].Move.Steps]
            :
            [
                .. _legal
                    .Find(board, roll)
                    .Select(move => move.Steps.ToArray())
                    .MaxBy(steps => steps.Sum(step => step.From * step.From))
                    ?? [],
            ];
}
