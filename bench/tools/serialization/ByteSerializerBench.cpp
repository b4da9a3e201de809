/*
 * Times a Point's way through ByteSerializer, with encoding and decoding measured apart, and sets
 * a hand-written copy beside them. The baseline does both directions in one iteration, so it
 * compares with the sum of the other two.
 */
#include "tools/serialization/ByteSerializer.h"

#include <benchmark/benchmark.h>
#include <cstring>

namespace GameCore::Tools::Serialization {
namespace {

void EncodePoint(benchmark::State& state) {
    Point point(1.5f, -2);
    for (auto _ : state) {
        benchmark::DoNotOptimize(point);
        benchmark::DoNotOptimize(ByteSerializer<Point>::Serialize(point));
    }
}
BENCHMARK(EncodePoint);

void DecodePoint(benchmark::State& state) {
    std::string bytes = ByteSerializer<Point>::Serialize({1.5f, -2});
    for (auto _ : state) {
        // Marks the bytes as possibly changed, so that decoding a constant can't be worked out at
        // compile time.
        benchmark::DoNotOptimize(bytes);
        benchmark::DoNotOptimize(ByteSerializer<Point>::Deserialize(bytes, 0));
    }
}
BENCHMARK(DecodePoint);

/// The baseline: the same bytes by hand.
void CopyIntoAndOutOfBytes(benchmark::State& state) {
    Point point(1.5f, -2);
    for (auto _ : state) {
        benchmark::DoNotOptimize(point);
        // Two 16-bit coordinates make four bytes, in the machine's own byte order.
        const std::int16_t coordinates[] = {point.SerializeX(), point.SerializeY()};
        std::string bytes(reinterpret_cast<const char*>(coordinates), sizeof coordinates);
        benchmark::DoNotOptimize(bytes);
        std::int16_t back[2];
        // Copying avoids reading the characters through a pointer to another type, which the
        // aliasing rules forbid.
        std::memcpy(back, bytes.data(), sizeof back);
        benchmark::DoNotOptimize(Point(Point::Deserialize(back[0]), Point::Deserialize(back[1])));
    }
}
BENCHMARK(CopyIntoAndOutOfBytes);

} // namespace
} // namespace GameCore::Tools::Serialization
