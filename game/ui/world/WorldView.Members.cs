using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>Those who live there.</summary>
internal sealed partial class WorldView
{
    /// <summary>An entry of the world's list with those of its members that are there.</summary>
    private sealed class Group(WorldThing thing)
    {
        public WorldThing Thing => thing;

        public SceneObject? Holder { get; set; }

        public List<Member> Members { get; } = [];

        /// <param name="hasLikes">Others like this one live where the land goes on.</param>
        public void Add(string picture, bool hasLikes, double arrival)
        {
            var member = new Member(picture, thing, arrival, hasLikes);
            Holder!.Add(member.Object);
            foreach (var like in member.Likes)
                Holder.Add(like);
            Members.Add(member);
        }

        public void RemoveLast()
        {
            Members[^1].Object.Destroy();
            foreach (var like in Members[^1].Likes)
                like.Destroy();
            Members.RemoveAt(Members.Count - 1);
        }

        public void Clear() => Members.Clear();
    }

    private sealed class Member
    {
        private readonly WorldThing _thing;
        private readonly Picture _picture;

        public Member(string picture, WorldThing thing, double arrival, bool hasLikes)
        {
            (_thing, Arrival) = (thing, arrival);
            _picture = new Picture(picture) { CatchesPointer = false, KeepsAspect = false };
            Object = Place("One", _picture);
            if (hasLikes)
                Likes = [Place("Like", Like(picture)), Place("Like", Like(picture))];
        }

        /// <summary>Where the land goes on to the left and to the right.</summary>
        public SceneObject[] Likes { get; } = [];

        public SceneObject Object { get; }

        public double Arrival { get; set; }

        /// <summary>So large, of his whole size, he has come through the air; 0 when he grows where he is.</summary>
        public float Flown { get; set; }

        public Pose Pose { get; private set; }

        /// <summary>When somebody like it was bought for whom there was no more room.</summary>
        public double Cheered { get; set; } = double.NegativeInfinity;

        public bool IsPlaced { get; private set; }

        public bool WasTouched { get; set; }

        /// <summary>In steps that nobody sees, so that slow motion leaves most pictures of the world as they are.</summary>
        /// <param name="steps">For one unit: two to a pixel.</param>
        public void Show(Pose pose, float steps)
        {
            pose = pose with
            {
                Place = new Vector2(Round(pose.Place.X, steps), Round(pose.Place.Y, steps)),
                Scale = new Vector2(Round(pose.Scale.X, steps * _thing.Width), Round(pose.Scale.Y, steps * _thing.Height)),
                Turn = _thing.Motion == Motion.Turn ? pose.Turn : Round(pose.Turn, 3),
            };
            if (IsPlaced && pose == Pose)
                return;
            (Pose, IsPlaced) = (pose, true);
            var box = Object.Box;
            box.Position = new Vector2(pose.Place.X, -pose.Place.Y);
            box.Scale = pose.Scale;
            box.Rotation = -pose.Turn;
            _picture.Color = _picture.Color.WithAlpha((byte)(255 * Math.Clamp(pose.Opacity, 0, 1)));
        }

        public void ShowLikes(float middle, float reach)
        {
            for (var i = 0; i < Likes.Length; i++)
            {
                var x = Pose.Place.X + ((i == 0 ? -1 : 1) * WorldPlace.Period);
                var isSeen = Pose.Opacity > 0 && Math.Abs(x) > WorldPlace.Period / 2 && Math.Abs(x - middle) - Math.Max(_thing.Width, _thing.Height) < reach;
                Likes[i].SetActive(isSeen);
                if (!isSeen)
                    continue;
                var box = Likes[i].Box;
                (box.Position, box.Scale, box.Rotation) = (new Vector2(x, -Pose.Place.Y), Pose.Scale, -Pose.Turn);
            }
        }

        private Graphic Like(string picture) =>
            _thing.IsSheet ? new FadingSheet(picture) { CatchesPointer = false } : new Picture(picture) { CatchesPointer = false, KeepsAspect = false };

        private SceneObject Place(string name, Graphic picture) =>
            new SceneObject(name, picture).Size(_thing.Width, _thing.Height).At(Anchor.Center).PivotAt(0.5f, _thing.IsStanding ? 0 : 0.5f);

        private static float Round(float value, float steps) => MathF.Round(value * steps) / steps;
    }

    /// <summary>Lies over the end of the one that it goes on from, as the land below them does.</summary>
    private sealed class FadingSheet(string picture) : Graphic
    {
        protected override void Draw(Painter painter, SKRect bounds)
        {
            if (PictureStore.Current.Get(picture, bounds.Width * painter.Scale) is { } image)
                painter.Cached((nameof(FadingSheet), image.UniqueId), bounds, (canvas, size) => WorldSheet.DrawFading(canvas, size, image, SKRect.Create(size), WorldPlace.Fade));
        }
    }
}
