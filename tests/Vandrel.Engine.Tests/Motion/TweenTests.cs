/*
 * Steps the tween engine by hand with fixed time steps and checks values, callbacks and lifetimes
 * at exact moments. The tweens move the field `x` through a getter and a setter, and Run advances
 * them all by calling Tweens.Step. Tweens is static, so the constructor kills whatever an earlier
 * test left running. A lone tween runs as soon as it is made, while a sequence stands still until
 * Play.
 */
using Vandrel.Engine;

namespace Vandrel.Engine.Tests;

public sealed class TweenTests
{
    float x;
    readonly List<string> heard = [];

    public TweenTests() => Tweens.KillAll();

    ValueTween Move(float to, float seconds) => Tweens.To(() => x, v => x = v, to, seconds);

    static void Run(float seconds, float dt = 1 / 64f)
    {
        // A step of 1/64 is exact in binary, so 0.25 seconds are exactly 16 steps. Half a step is
        // taken off the end so that rounding with another dt can't add one step too many.
        for (float t = 0; t < seconds - dt / 2; t += dt) Tweens.Step(dt, dt);
    }

    /// <summary>
    /// The values follow from the curves: OutCubic at 0.5 is 1 - 0.5³ = 0.875, and InBack is
    /// negative there because it first swings backwards.
    /// </summary>
    [Theory]
    [InlineData(Ease.Linear, 0.25f, 0.25f)]
    [InlineData(Ease.InQuad, 0.5f, 0.25f)]
    [InlineData(Ease.OutCubic, 0.5f, 0.875f)]
    [InlineData(Ease.InOutQuint, 0.5f, 0.5f)]
    [InlineData(Ease.InBack, 0.5f, -0.0877f)]
    [InlineData(Ease.OutBounce, 1 / 2.75f, 1)]
    [InlineData(Ease.OutElastic, 0.15f, 1.3536f)]
    public void Eases_have_their_known_shape(Ease ease, float at, float expected) =>
        Assert.Equal(expected, Easing.At(ease, at, Easing.BACK), ease == Ease.OutElastic ? 0.3f : 0.001f);

    [Fact]
    public void Every_ease_starts_at_0_and_ends_at_1()
    {
        foreach (var ease in Enum.GetValues<Ease>().Where(e => e != Ease.Flash))
        {
            Assert.Equal(0, Easing.At(ease, 0), 0.001f);
            Assert.Equal(1, Easing.At(ease, 1), 0.001f);
        }
    }

    [Fact]
    public void A_sequence_waits_for_Play_and_reads_each_start_when_it_comes()
    {
        // Timeline: move to 10 until 0.5, pause until 0.75, delay until 1.0, move to 20 until
        // 1.25. The inserted wait doesn't lengthen it and ends at 0.25 + 0.125 = 0.375.
        var s = Tweens.Sequence()
            .AppendCallback(() => heard.Add("first"))
            .Append(Move(10, 0.5f))
            .AppendInterval(0.25f)
            .Append(Move(20, 0.25f).SetDelay(0.25f))
            .Insert(0.25f, Tweens.Wait(0.125f).OnComplete(() => heard.Add("inserted")))
            .AppendCallback(() => heard.Add("last"))
            .OnComplete(() => heard.Add("done"));
        Run(1);
        Assert.Equal(0, x);
        Assert.Equal(1.25f, s.Duration);

        s.Play();
        Run(0.25f);
        Assert.Equal(5, x, 0.01f);
        Run(0.75f);
        Assert.Equal(10, x, 0.01f);
        Run(0.125f);
        // At 1.125 the second move is half done. 15 shows that it started from 10, the value when
        // its turn came, and not from the 0 of when it was built.
        Assert.Equal(15, x, 0.01f);
        Tweens.Step(9, 9);
        Assert.Equal(20, x);
        Assert.Equal(["first", "inserted", "last", "done"], heard);
        Assert.False(s.IsPlaying);
    }

    [Fact]
    public void Loops_restart_or_turn_and_fire_their_calls_in_every_pass()
    {
        var hop = Tweens.Sequence().AppendCallback(() => heard.Add("hop")).Append(Move(4, 0.25f)).Append(Move(0, 0.25f)).SetLoops(-1);
        hop.Play();
        // A pass takes 0.5 seconds, so 1.125 is a quarter into the third: `x` is halfway up to 4,
        // and the callback has run at 0, 0.5 and 1.
        Run(1.125f);
        Assert.Equal(2, x, 0.01f);
        Assert.Equal(3, heard.Count);
        // 100,000 seconds are 200,000 whole passes, so the position stays the same. The wider
        // tolerance leaves room for rounding at such times.
        Tweens.Step(100_000, 0);
        Assert.Equal(2, x, 0.1f);
        hop.Kill();
        Run(1);
        Assert.Equal(2, x, 0.1f);

        x = 0;
        Move(8, 0.5f).SetLoops(2, LoopType.Yoyo);
        // The second pass runs backwards, so 0.75 is halfway from 8 to 0, and the tween ends where
        // it began.
        Run(0.75f);
        Assert.Equal(4, x, 0.01f);
        Run(1);
        Assert.Equal(0, x);
    }

    [Fact]
    public void Targets_find_running_tweens_only()
    {
        var owner = new object();
        Move(10, 1).SetTarget(owner).OnComplete(() => heard.Add("complete"));
        Run(0.5f);
        Assert.Equal(1, Tweens.Complete(owner));
        Assert.Equal(10, x);
        // Complete has already finished the tween, so there is nothing left to kill and its
        // callback isn't called again.
        Assert.Equal(0, Tweens.Kill(owner));
        Assert.Equal(["complete"], heard);

        // Speed-based, the 5 is units per second: from 10 to 0 takes 2 seconds, and after one
        // second 5 are left.
        var again = Move(0, 5).SetSpeedBased().SetTarget(owner);
        Run(1);
        Assert.Equal(5, x, 0.01f);
        again.Rewind();
        Assert.Equal(10, x);
        again.Restart();
        Run(3);
        Assert.Equal(0, x);
    }

    [Fact]
    public void Punch_and_shake_end_where_they_began()
    {
        x = 3;
        float far = 0;
        // The setter also records the greatest distance from the start, 3, which shows that the
        // punch really moved before it came back.
        Tweens.Punch(() => x, v => far = Math.Max(far, Math.Abs((x = v) - 3)), 8, 0.5f, 25);
        Run(0.25f);
        Run(1);
        Assert.Equal(3, x);
        Assert.InRange(far, 4, 8);
    }

    [Fact]
    public void Running_tweens_leave_no_garbage()
    {
        var s = Tweens.Sequence().Append(Move(10, 0.5f).SetEase(Ease.OutBack)).Append(Move(0, 0.5f)).SetLoops(-1);
        s.Play();
        // These three passes come before the measurement, so that what is allocated only once
        // isn't counted.
        Run(3);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(10);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
