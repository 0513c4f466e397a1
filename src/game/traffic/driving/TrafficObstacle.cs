using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

public enum TrafficObstacleType { Car, Player, Static, TrafficLight }

/// <summary>What a car sees ahead: how far away, and how fast it moves the same way.</summary>
public readonly record struct TrafficObstacle(TrafficObstacleType Type, float Distance, float Speed, Transform ObstacleTransform);
